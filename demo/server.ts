/**
 * The servers outside the shop: /demo/<name>/… is answered by `answer` of `services/<name>.ts`. A browser that brings
 * a cookie `demoWorld` has a world of its own, without a past; all others share the shop that has traded.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { type Answer, type Call, json, type Service } from './http'
import { takeFault } from './ledger/faults'
import type { World } from './ledger/world'
import { Refusal } from './refuse'
import { bookPast, createWorld } from './world'

const services = import.meta.glob<Service | undefined>('./services/*.ts', { eager: true, import: 'answer' })

const worlds = new Map<string, World>()

function worldOf(request: IncomingMessage): World {
  const name = /(?:^|;\s*)demoWorld=([^;]+)/.exec(request.headers.cookie ?? '')?.[1] ?? ''
  const known = worlds.get(name)
  if (known) return known
  const world = name ? createWorld() : bookPast(createWorld())
  world.showsSplash = !name
  worlds.set(name, world)
  return world
}

export async function answer(request: IncomingMessage, response: ServerResponse) {
  const address = new URL(request.url ?? '', 'http://demo')
  const [, , server, ...rest] = address.pathname.split('/')
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk as Buffer)
  const call: Call = {
    world: worldOf(request),
    method: request.method ?? 'GET',
    path: `/${rest.join('/')}`,
    query: address.searchParams,
    headers: request.headers,
    body: Buffer.concat(chunks),
  }
  const fault = server === 'control' ? undefined : takeFault(call.world, call.path)
  if (fault?.kind === 'lose') return breakOff(response)
  if (fault?.kind === 'delay') await new Promise(resolve => setTimeout(resolve, fault.milliseconds ?? 3000))
  const result = fault?.kind === 'refuse' ? refused(fault.msg ?? '服务器繁忙，请稍后再试') : await served(server, call)
  if (fault?.kind === 'loseAnswer') return breakOff(response)
  if (fault?.kind === 'hang') return
  const { status = 200, headers, body } = fault?.kind === 'gateway' ? json({ message: 'upstream timed out' }) : result
  response.writeHead(status, headers)
  response.end(body)
}

async function served(server: string, call: Call): Promise<Answer> {
  try {
    return (await services[`./services/${server}.ts`]?.(call)) ?? { status: 404 }
  } catch (reason) {
    if (reason instanceof Refusal) return refused(reason.message)
    console.error(call.path, reason)
    return refused(`演示服务器出错：${call.path}`)
  }
}

const refused = (msg: string) => json({ code: 0, msg, data: null })

/** Ends the connection within the answer: before it, the browser would quietly send the request again. */
function breakOff(response: ServerResponse) {
  response.writeHead(200, { 'Content-Length': 100 })
  response.write(' ', () => response.destroy())
}
