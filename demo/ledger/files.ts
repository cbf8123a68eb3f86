import { refuse } from '../refuse'
import type { Seed, World } from './world'

declare module './world' {
  interface World {
    /** Pictures and files in object storage by name, and the access keys with the folder that each may add to. */
    objects: Map<string, { type: string; body: Buffer }>
    uploadKeys: Map<string, string>
  }
}

export const seed: Seed = { objects: () => new Map(), uploadKeys: () => new Map() }

/** A day's credential for a folder, enciphered, with the key that opens it. */
export function lendCredential(world: World, date: string | null, folder = '') {
  if (!date || !/^\d{4}-\d\d-\d\d$/.test(date)) return refuse('日期不正确')
  const key = world.newId('upload-key-')
  world.uploadKeys.set(key, folder)
  const credential = { KKPoint: 'demo', KKId: key, KKKey: 'demo-secret', KKName: 'demo-bucket' }
  const withDate = JSON.stringify(credential)
    .split(',')
    .join(`${date.replace(/-/g, '')},`)
  return { key, token: Buffer.from(withDate).toString('base64').replace(/.{76}/g, '$&\r\n') }
}

/** Stores rows as a file that a spreadsheet opens. */
export function keepTable(world: World, name: string, rows: unknown[][]) {
  const text = rows.map(cells => cells.map(cell => String(cell ?? '').replace(/[,\r\n]/g, ' ')).join(',')).join('\r\n')
  world.objects.set(name, { type: 'text/csv; charset=utf-8', body: Buffer.from(`\uFEFF${text}`) })
}
