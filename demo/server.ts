/** The servers outside the shop. Each browser that brings a cookie `demoWorld` has a world of its own. */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { answerErp } from './erp'
import { type Answer, type Call, json } from './http'
import { answerQuery } from './query'
import { offeredScans } from './scans'
import { answerAdverts, answerAgreements, answerPushTokens, answerUsage, answerVersions } from './services'
import { answerStorage } from './storage'
import { createWorld, type Fault, type World } from './world'

/** The servers by the first part of their address: /demo/<name>/… */
const servers: Record<string, (call: Call) => Answer | Promise<Answer>> = {
  erp: answerErp,
  dispsearch: answerQuery,
  versions: answerVersions,
  crm: answerPushTokens,
  usage: answerUsage,
  agreements: answerAgreements,
  adverts: answerAdverts,
  bucket: answerStorage,
  control: answerControl,
}

const worlds = new Map<string, World>()

function worldOf(request: IncomingMessage): World {
  const name = /(?:^|;\s*)demoWorld=([^;]+)/.exec(request.headers.cookie ?? '')?.[1] ?? ''
  const known = worlds.get(name)
  if (known) return known
  const world = createWorld()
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
  const fault = server === 'control' ? undefined : takeFault(call)
  if (fault?.kind === 'lose') return breakOff(response)
  if (fault?.kind === 'delay') await new Promise(resolve => setTimeout(resolve, fault.milliseconds ?? 3000))
  const result =
    fault?.kind === 'refuse'
      ? json({ code: 0, msg: fault.msg ?? '服务器繁忙，请稍后再试', data: null })
      : ((await servers[server]?.(call)) ?? { status: 404 })
  if (fault?.kind === 'loseAnswer') return breakOff(response)
  response.writeHead(result.status ?? 200, result.headers)
  response.end(result.body)
}

/** Ends the connection within the answer: before it, the browser would quietly send the request again. */
function breakOff(response: ServerResponse) {
  response.writeHead(200, { 'Content-Length': 100 })
  response.write(' ', () => response.destroy())
}

function takeFault({ world, path }: Call): Fault | undefined {
  for (const fault of world.faults) {
    if (!path.toLowerCase().includes(fault.path.toLowerCase())) continue
    fault.nth = (fault.nth ?? 1) - 1
    if (fault.nth > 0) continue
    world.faults = world.faults.filter(other => other !== fault)
    return fault
  }
}

/** What tests and the demo panel may do to the world: POST /demo/control/<action>. */
function answerControl({ world, path, body }: Call): Answer {
  const data = body.length ? JSON.parse(body.toString()) : {}
  if (path === '/fault') world.faults.push(data as Fault)
  else if (path === '/expire') world.sessions.clear()
  else if (path === '/refuseDevice') world.deviceRefused = true
  else if (path === '/offerVersion') world.newerVersion = data.version
  else if (path === '/ledger') return json(world.summary())
  else if (path === '/scans') return json(offeredScans(world))
  else return { status: 404 }
  return json({ done: true })
}
