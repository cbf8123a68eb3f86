/**
 * The ERP server: /Api/<Controller>/<Action> is the function <Action> of `erp/<Controller>.ts`,
 * whatever the case of the letters.
 */

import { type Answer, type Call, json } from './http'
import { Refusal } from './refuse'
import type { User, World } from './world'

export interface ErpCall {
  world: World
  user: User
  // biome-ignore lint/suspicious/noExplicitAny: bodies come as the client wrote them
  body: any
  query: URLSearchParams
}

export type Action = (call: ErpCall) => object | Promise<object>

/** An answer of code 1. */
export const ok = (data: unknown = null, more: { dataExtend?: unknown; totalCount?: number; msg?: string } = {}) => ({
  code: 1,
  msg: '操作成功',
  data,
  ...more,
})

/** One page of a list, as the body asks for it. */
export function page(rows: unknown[], body: { pageIndex?: number; pageSize?: number }, dataExtend?: unknown) {
  const { pageIndex = 1, pageSize = 10 } = body
  const start = (pageIndex - 1) * pageSize
  return ok(rows.slice(start, start + pageSize), { totalCount: rows.length, dataExtend })
}

const controllers = import.meta.glob<Record<string, unknown>>('./erp/*.ts', { eager: true })

const actions = new Map<string, Action>()
for (const [file, controller] of Object.entries(controllers)) {
  for (const [name, action] of Object.entries(controller)) {
    const path = `/api/${file.replace(/^.*\/|\.ts$/g, '')}/${name}`.toLowerCase()
    if (typeof action === 'function') actions.set(path, action as Action)
  }
}

/** Calls that need no session. */
const open =
  /^\/api\/erp\/(login|registerto|getphonecode|sendphonemsg|getvkissign|getuploadinfovktemp2|getuploaddecrypttemp|.*login.*)$/

export async function answerErp({ world, path, query, headers, body }: Call): Promise<Answer> {
  if (world.deviceRefused) return json({}, 403)
  const name = path.toLowerCase()
  const token = (headers.authorization ?? '').replace(/^Bearer /, '')
  const session = world.sessions.get(token)
  if (!session && !open.test(name)) return json({}, 401)
  const action = actions.get(name)
  if (!action) return json({ code: 0, msg: `演示服务器还没有 ${path}`, data: null })
  try {
    const call = { world, user: session as User, body: body.length ? JSON.parse(body.toString()) : {}, query }
    const answer = await action(call)
    return json(session ? { token: renewed(world, token, session), ...answer } : answer)
  } catch (reason) {
    if (reason instanceof Refusal) return json({ code: 0, msg: reason.message, data: null })
    console.error(path, reason)
    return json({ code: 0, msg: `演示服务器出错：${path}`, data: null })
  }
}

/**
 * A new token now and then. The former one ends a minute after the new one was first used: answers get
 * lost, and other calls are still on their way.
 */
function renewed(world: World, token: string, user: User): string | undefined {
  const former = world.formerTokens.get(token)
  if (former) {
    world.formerTokens.delete(token)
    setTimeout(() => world.sessions.delete(former), 60_000).unref()
  }
  if (Number(world.newId()) % 10) return undefined
  const next = world.newId('token-')
  world.sessions.set(next, user)
  world.formerTokens.set(next, token)
  return next
}
