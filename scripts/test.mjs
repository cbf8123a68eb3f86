// npm test: format and lint, types, dead code, rules, and what users do in a browser.
// npm test -- members: of rules and scenarios only those of the areas named.
import { readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { fail, installPackages, root, run, tool } from './prepare.mjs'

installPackages()
const results = join(root, 'test-results')
rmSync(results, { recursive: true, force: true })

const step = (name, command, args, options) => {
  console.log(`\n== ${name}`)
  return run(tool(command), args, options)
}

if (!step('format and lint', 'biome', ['ci', '.'])) fail('Run "npm run format", then mend what is left.')
if (!step('types', 'tsc', [])) fail('The types do not fit.')
if (!step('dead code', 'knip', [])) fail('Remove what nothing uses, or the "export" that no other file needs.')

const rules = join(results, 'rules.json')
const scenarios = join(results, 'scenarios.json')
const areas = process.argv.slice(2)
const ruleFiles = areas.flatMap(area => [`src/${area}/`, `demo/ledger/${area}`, `tests/${area}/`])
const scenarioFiles = areas.map(area => `tests/${area}`)
const rulesHold = step('rules', 'vitest', [
  'run',
  ...ruleFiles,
  '--passWithNoTests',
  '--reporter=default',
  '--reporter=json',
  `--outputFile.json=${rules}`,
])
const scenariosHold = step(
  'browser scenarios',
  'playwright',
  ['test', ...scenarioFiles, '--pass-with-no-tests', '--reporter=list,json'],
  {
    env: { ...process.env, PLAYWRIGHT_JSON_OUTPUT_NAME: scenarios },
  },
)

const read = file => JSON.parse(readFileSync(file, 'utf8'))
const { numPassedTests, numFailedTests } = read(rules)
const { expected, unexpected, flaky } = read(scenarios).stats
const passed = numPassedTests + expected + flaky
const failed = numFailedTests + unexpected
if (flaky) console.log(`\n${flaky} scenarios passed only when they were tried again.`)
console.log(`\n${passed} passed, ${failed} failed`)
if (!passed && !failed) fail(`No test belongs to ${areas.join(', ')}.`)
// A file that does not load, or a shop that does not build, fails no single test.
process.exit(rulesHold && scenariosHold ? 0 : 1)
