// npm test: format and lint, types, rules, and what users do in a browser.
import { readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { fail, findChromium, installPackages, root, run, tool } from './prepare.mjs'

installPackages()
const results = join(root, 'test-results')
rmSync(results, { recursive: true, force: true })

const step = (name, command, args, options) => {
  console.log(`\n== ${name}`)
  return run(tool(command), args, options)
}

if (!step('format and lint', 'biome', ['ci', '.'])) fail('Run "npm run format", then mend what is left.')
if (!step('types', 'tsc', [])) fail('The types do not fit.')

const rules = join(results, 'rules.json')
const scenarios = join(results, 'scenarios.json')
step('rules', 'vitest', ['run', '--reporter=default', '--reporter=json', `--outputFile.json=${rules}`])
step('browser scenarios', 'playwright', ['test', '--reporter=list,json'], {
  env: { ...process.env, CHROMIUM_PATH: findChromium(), PLAYWRIGHT_JSON_OUTPUT_NAME: scenarios },
})

const read = file => JSON.parse(readFileSync(file, 'utf8'))
const { numPassedTests, numFailedTests } = read(rules)
const { expected, unexpected, flaky } = read(scenarios).stats
const failed = numFailedTests + unexpected
if (flaky) console.log(`\n${flaky} scenarios passed only when they were tried again.`)
console.log(`\n${numPassedTests + expected + flaky} passed, ${failed} failed`)
process.exit(failed ? 1 : 0)
