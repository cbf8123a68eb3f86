import type { IncomingMessage } from 'node:http'
import type { World } from './ledger/world'

/** A request to one of the demo servers, and what it answers. */
export interface Call {
  world: World
  method: string
  /** What follows the server's own prefix: "/Api/Goods/List". */
  path: string
  query: URLSearchParams
  headers: IncomingMessage['headers']
  body: Buffer
}

export interface Answer {
  status?: number
  headers?: Record<string, string>
  body?: string | Buffer
}

export const json = (value: unknown, status = 200): Answer => ({
  status,
  headers: { 'Content-Type': 'application/json; charset=utf-8' },
  body: JSON.stringify(value),
})

export type Service = (call: Call) => Answer | Promise<Answer>

export const bodyOf = ({ body }: Call) => JSON.parse(body.toString() || '{}')

/** The body of a call to a server that takes forms too: one with a file as `FormData`, a plain one as its fields. */
export function formOrBodyOf(call: Call) {
  const type = call.headers['content-type'] ?? ''
  if (type.startsWith('multipart/'))
    return new Response(new Uint8Array(call.body), { headers: { 'Content-Type': type } }).formData()
  return type.includes('urlencoded') ? Object.fromEntries(new URLSearchParams(call.body.toString())) : bodyOf(call)
}

export const originOf = ({ headers }: Call) => `http://${headers.host}`

/** A text as it may stand in HTML or SVG. */
export const escaped = (text?: string | null) => (text ?? '').replace(/&/g, '&amp;').replace(/</g, '&lt;')
