/**
 * The ERP server: /Api/<Controller>/<Action> is the function <Action> of `erp/<Controller>.ts`,
 * whatever the case of the letters.
 */

import type { Action } from '../erp'
import { type Answer, type Call, formOrBodyOf, json, originOf } from '../http'
import type { User } from '../ledger/users'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'

const controllers = import.meta.glob<Record<string, unknown>>('../erp/*.ts', { eager: true })

const actions = new Map<string, Action>()
for (const [file, controller] of Object.entries(controllers)) {
  for (const [name, action] of Object.entries(controller)) {
    const path = `/api/${file.replace(/^.*\/|\.ts$/g, '')}/${name}`.toLowerCase()
    if (typeof action === 'function') actions.set(path, action as Action)
  }
}

/** Calls that need no session. */
const open =
  /^\/api\/(regioninfo\/getbyparentall|erp\/(login|registerto|getphonecode|sendphonemsg|getvkissign|getuploadinfovktemp2|addvktemp|editvktempstoreinfo|.*businesslicensecode|getuploaddecrypttemp|.*login.*))$/

export async function answer(call: Call): Promise<Answer> {
  const { world, path, query, headers } = call
  if (world.deviceRefused) return json({}, 403)
  // One path has "/Api/" a second time, behind its controller.
  const name = path.toLowerCase().replace(/(?<=.)\/api\//, '/')
  const token = (headers.authorization ?? '').replace(/^Bearer /, '')
  const session = world.sessions.get(token)
  if (!session && !open.test(name)) return json({}, 401)
  const action = actions.get(name) ?? refuse(`演示服务器还没有 ${path}`)
  const result = await action({
    world,
    user: session as User,
    body: await formOrBodyOf(call),
    query,
    origin: originOf(call),
  })
  const next = session && renewed(world, token, session)
  return json({ token: next, ...JSON.parse(JSON.stringify(result, emptyAsNull)) })
}

/** As the real server does: whatever is empty comes as null. */
const emptyAsNull = (_name: string, value: unknown) => (value === undefined || value === '' ? null : value)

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
