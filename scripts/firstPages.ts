import { resolve } from 'node:path'
import { tableOf } from './pageTables.ts'

/**
 * The first pages of a day, and the file in which all comes that they need. Cut into what every few pages share, as the
 * rest is, it would cost a village phone a hundred requests.
 */
const firstPages = {
  'account/pages/login': 'login',
  'home/pages/index': 'home',
  'sale/pages/xiaoshou_lingshou_xzhp': 'sale',
  'sale/pages/xiaoshou_lingshou_xzhy': 'sale',
  'sale/pages/xiaoshou_lingshou': 'sale',
}

const files = new Map<string, string>()

interface Build {
  getModuleInfo(module: string): { importedIds: string[] } | null
}

/** Tells the build in which of these files a module comes, if in any. */
export function fileOfModule(module: string, build: Build) {
  function take(needed: string, file: string) {
    if (files.has(needed)) return
    files.set(needed, file)
    for (const next of build.getModuleInfo(needed)!.importedIds) take(next, file)
  }
  if (files.size === 0)
    for (const [page, file] of Object.entries(firstPages)) {
      take(resolve(import.meta.dirname, `../src/${page}.tsx`), file)
      take(tableOf(page.split('/')[0]), file)
    }
  return files.get(module)
}
