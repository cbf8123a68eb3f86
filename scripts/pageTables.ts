import { readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'

const source = resolve(import.meta.dirname, '../src')

function pagesByArea(): Record<string, string[]> {
  const areas: Record<string, string[]> = {}
  for (const path of readdirSync(source, { recursive: true, encoding: 'utf8' }).sort()) {
    const [, area, page] = /^(\w+)[\\/]pages[\\/]([^\\/.]+)\.tsx$/.exec(path) ?? []
    if (page) areas[area] = [...(areas[area] ?? []), page]
  }
  return areas
}

/** The module that is an area's table of pages. */
export const tableOf = (area: string) => `\0virtual:pages/${area}`

/**
 * `virtual:pages` lists the areas, each with the names of its pages and a table to be fetched. That table knows
 * which files a page needs: held in the shell, these lists would make it grow with every page.
 */
export const pageTables = (): Plugin => ({
  name: 'page-tables',
  resolveId: { filter: { id: /^virtual:pages/ }, handler: id => `\0${id}` },
  load: {
    filter: { id: /virtual:pages/ },
    handler(id) {
      const areas = pagesByArea()
      const area = id.split('/')[1]
      const entries = area
        ? areas[area].map(page => `['${page}', () => import('/src/${area}/pages/${page}.tsx')]`)
        : Object.entries(areas).map(
            ([area, pages]) => `[${JSON.stringify(pages)}, () => import('virtual:pages/${area}')]`,
          )
      return `export default new Map([${entries}])`
    },
  },
  configureServer(server) {
    server.watcher.on('add', path => /pages[\\/].*\.tsx$/.test(path) && server.moduleGraph.invalidateAll())
  },
})
