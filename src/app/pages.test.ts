/*
 * Reads the sources as text and checks the page names written in them against the files under
 * `pages`.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(path => /(?<!\.test)\.tsx?$/.test(path))

/** A page is opened by a plain text, of which the compiler knows nothing. */
const naming =
  /(?:(?<![.\w])(?:open|replace|returnTo|backTo|backOrReplace|openOrReturn)\(|\bpage: |(?<!Later)Page(?:: |=))['"](\w+)['"]/g

test('a page that the code opens by its name exists', () => {
  const pages = files.flatMap(path => /\/pages\/(\w+)\.tsx$/.exec(path)?.[1] ?? [])
  // The quoted name must follow the bracket directly: `replace('index')` yields `index`, while a
  // method call such as `text.replace('a')` is passed over.
  const named = files.flatMap(path => [...readFileSync(`src/${path}`, 'utf8').matchAll(naming)].map(([, page]) => page))
  expect(named).toContain('index')
  expect(named.filter(page => !pages.includes(page))).toEqual([])
})
