/** The subsidy server. It has sessions of its own, which it grants for the ERP's to stores that are service points. */
import { ok } from '../erp'
import { type Answer, bodyOf, type Call, json } from '../http'
import { pointOfStore, registerPoint } from '../ledger/subsidyProgramme'
import { refuse } from '../refuse'
import type { Actions, SubsidyCall } from '../subsidy/actions'
import { farmerActions } from '../subsidy/farmers'
import { projectActions } from '../subsidy/projects'
import { purchaseActions } from '../subsidy/purchases'
import { saleActions } from '../subsidy/sales'

/**
 * Signs stores in to the subsidy programme and passes their calls on to the actions of four
 * subjects, which are merged into one table. A store trades its ERP token for a subsidy token,
 * which is kept in world.subsidySessions with the service point it stands for. Later calls send
 * that token, and the action is handed the point found by it.
 */
const expired = { code: 401, msg: '登录已过期', data: null }

/** What a store may ask before it has a token. */
const openActions: Record<string, (call: Omit<SubsidyCall, 'point'>) => object> = {
  'UserLogin/AspAuth'({ world, body }) {
    // ERP sessions are kept by the bare token, so a leading "Bearer " is cut off first.
    const user = world.sessions.get(String(body.token).replace(/^Bearer /, ''))
    if (!user) return expired
    const token = world.newId('subsidy-token-')
    world.subsidySessions.set(token, pointOfStore(world, user.storeId) ?? refuse('该门店不是服务点'))
    return ok(token)
  },
  'BaseOrganization/GetEntity': ({ world, query }) => ok(pointOfStore(world, query.get('storeId'))),
  'BaseOrganization/Add': ({ world, body }) => ok(registerPoint(world, body).id),
}

const actions: Actions = { ...projectActions, ...farmerActions, ...saleActions, ...purchaseActions }

export function answer(call: Call): Answer {
  const { world, path, query, headers } = call
  const name = path.replace('/api/', '')
  const asked = { world, query, body: bodyOf(call) }
  // Open actions are looked up before any token is, since a store calls them to get one.
  if (openActions[name]) return json(openActions[name](asked))
  const action = actions[name] ?? refuse(`演示服务器还没有 ${path}`)
  // The header is compared whole here, with no prefix cut off.
  const point = world.subsidySessions.get(headers.authorization ?? '')
  return json(point ? action({ ...asked, point }) : expired)
}
