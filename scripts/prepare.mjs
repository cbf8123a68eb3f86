// Brings a fresh machine to where the shop can be built, started and tested.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join, resolve } from 'node:path'

export const root = resolve(import.meta.dirname, '..')

/** Runs a command in the project with its output on show; answers whether it went well. */
export const run = (command, args, options = {}) =>
  spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options }).status === 0

export const tool = name => join(root, 'node_modules', '.bin', name)

/** Installs the packages when they are missing or older than the lock file. */
export function installPackages() {
  const installed = join(root, 'node_modules', '.package-lock.json')
  const wanted = Object.entries(JSON.parse(readFileSync(join(root, 'package-lock.json'), 'utf8')).packages)
  const present = existsSync(installed) ? JSON.parse(readFileSync(installed, 'utf8')).packages : {}
  if (wanted.every(([path, { version, optional }]) => !path || optional || present[path]?.version === version)) return
  console.log('Installing packages ...')
  if (!run('npm', ['ci', '--no-audit', '--no-fund'])) fail('The packages could not be installed; see above.')
}

const onPath = (...names) =>
  names.flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name))).find(existsSync)

/**
 * The Chromium that the browser tests use: from CHROMIUM_PATH, from PATH, or installed where the system allows it.
 * The headless shell comes first: a scenario costs it little more than half the work.
 */
export function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH
  const shell = 'chromium-headless-shell'
  const found = () => onPath(shell, 'chromium', 'chromium-browser', 'google-chrome')
  if (!onPath(shell) && existsSync('/usr/bin/apt-get') && process.getuid?.() === 0) {
    console.log('Installing Chromium ...')
    const quiet = { stdio: ['ignore', 'ignore', 'inherit'], env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }
    const install = name => run('apt-get', ['install', '-y', '-qq', name, 'fonts-noto-cjk'], quiet)
    run('apt-get', ['update', '-qq'], quiet)
    if (!install(shell) && !found()) install('chromium')
  }
  return found() ?? fail('The browser tests need Chromium: install it, or name one in CHROMIUM_PATH.')
}

/** @returns {never} */
export function fail(message) {
  console.error(message)
  process.exit(1)
}
