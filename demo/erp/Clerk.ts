/*
 * Manages a store's staff and tells how much each of them sold. Finding, changing, resetting and
 * deleting clerks all start from `clerksOf`, which checks the right, stays within the caller's
 * store and leaves out admins, so the id of anybody else is refused as unknown. A clerk's phone is
 * also his login name, and a phone that any user of any store has is refused for a new clerk.
 */
import { initialClerkPassword } from '../../src/core/settings'
import type { ClerkRecord } from '../../src/staff/records'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { sumOf, yuan } from '../ledger/amounts'
import { deliveryFor } from '../ledger/deliveries'
import { doneDocuments } from '../ledger/documents'
import { changedBy, checkRight, isDefaultRole, roleNameOf, roleOf, rolesOf } from '../ledger/roles'
import { checkCode, smsPurposes } from '../ledger/sms'
import { storeOf } from '../ledger/stores'
import { staffOf, type User } from '../ledger/users'
import type { World } from '../ledger/world'
import { refuse } from '../refuse'

export const GetSalesmanList: Action = ({ world, user }) =>
  ok(
    world.users
      .filter(clerk => clerk.storeId === user.storeId)
      .map(({ id, userName, phone }) => ({ id, userName, phone })),
  )

/** Who may carry an order, and who does. */
export const GetSalesmanListOnLine: Action = call => ({
  ...GetSalesmanList(call),
  dataExtend: deliveryFor(call.world, call.query.get('orderId'))?.courier.id,
})

/** All the staff, and whoever sold in those days and has left since; the best first. */
export const GetSalemanSaleMoney: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1006007')
  const { id: storeId } = storeOf(world, user, body.storeId)
  const sales = doneDocuments(world, storeId, 'sale', { startTime: body.startDate, endTime: body.endDate })
  // Everybody who sold is first entered as departed, under the name on his last sale in the list.
  // The present staff are set afterwards and overwrite their own entries, so only those who are
  // gone keep '已离职'. The other order would mark everybody who sold as gone.
  const salesmen = new Map(sales.map(sale => [sale.salesmanId, { userName: sale.salesmanName, identity: '已离职' }]))
  for (const clerk of staffOf(world, storeId))
    salesmen.set(clerk.id, { userName: clerk.userName, identity: roleNameOf(world, clerk) })
  // Three sales of 600 together give `orderNum` 3, `saleMoney` 600 and `saleOneMoney` 200.
  const rows = [...salesmen].map(([salesmanId, salesman]) => {
    const own = sales.filter(sale => sale.salesmanId === salesmanId)
    const saleMoney = sumOf(own, sale => sale.total)
    return { salesmanId, ...salesman, orderNum: own.length, saleMoney, saleOneMoney: yuan(saleMoney / own.length) }
  })
  return ok(rows.filter(row => row.userName.includes(body.userName)).sort((a, b) => b.saleMoney - a.saleMoney))
}

/** The clerks that the caller manages. The owner is not among them. */
function clerksOf({ world, user }: ErpCall) {
  checkRight(world, user, 'R_ERP_1008003')
  return staffOf(world, user.storeId).filter(clerk => !clerk.isAdmin)
}

const clerkOf = (call: ErpCall, id: unknown) => clerksOf(call).find(clerk => clerk.id === id) ?? refuse('店员不存在')

const clerkRecord = (world: World, clerk: User): ClerkRecord => ({
  ...only(clerk, 'id', 'userName', 'phone', 'roleId', 'createName'),
  loginName: clerk.phone,
  roleName: roleNameOf(world, clerk),
  createTimeStr: clerk.createTime,
})

const isTaken = (world: World, phone: string) => world.users.some(known => known.phone === phone)

export const SearchClerk: Action = call => {
  const found = clerksOf(call).filter(({ userName, phone }) => `${userName} ${phone}`.includes(call.body.name))
  return page(
    found.map(clerk => clerkRecord(call.world, clerk)),
    call.body,
  )
}

export const GetClerk: Action = call => ok(clerkRecord(call.world, clerkOf(call, call.query.get('clerkId'))))

export const GetStoreRole: Action = ({ world, user }) =>
  ok(rolesOf(world, user.storeId).map(role => only(role, 'id', 'name')))

/**
 * True means that the phone is taken, so a new clerk can't have it.
 */
export const UserVerification: Action = ({ world, body }) => ok(isTaken(world, body.phone))

/**
 * Whatever may refuse runs before the push, even `roleOf`, which is asked while the record is
 * still being built. A refused request therefore leaves the list of users as it was.
 */
export const AddClerk: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1008003')
  if (isTaken(world, body.phone)) refuse('该手机号已被注册！')
  checkCode(world, body.phone, body.verificationCode, smsPurposes.newClerk)
  world.users.push({
    id: world.newId('user-'),
    userName: body.userName,
    phone: body.phone,
    password: body.loginPwdCode,
    storeId: user.storeId,
    isAdmin: false,
    roleId: roleOf(world, user.storeId, body.roleId).id,
    ...changedBy(world, user),
  })
  return ok()
}

export const EditClerk: Action = call => {
  const { world, user, body } = call
  const clerk = clerkOf(call, body.id)
  // An empty password keeps the old one. The phone is not among the changes, so the login name
  // stays too.
  Object.assign(clerk, changedBy(world, user), {
    roleId: roleOf(world, user.storeId, body.roleId).id,
    userName: body.userName,
    password: body.loginPwdCode || clerk.password,
  })
  return ok()
}

export const ResetClerk: Action = call => {
  const { world, user, query } = call
  // The password comes from the client's own settings, so both sides mean the same one. The store
  // must have a default role; without one this fails before the clerk is touched.
  Object.assign(clerkOf(call, query.get('clerkId')), changedBy(world, user), {
    roleId: rolesOf(world, user.storeId).find(isDefaultRole)!.id,
    password: initialClerkPassword,
  })
  return ok()
}

export const DeleteClerk: Action<{ param: string[] }> = call => {
  const { world, user, body } = call
  // All ids are looked up before anybody is removed, so a single unknown one refuses the whole
  // request.
  const leaving = body.param.map(id => clerkOf(call, id))
  // Admins never get this far, but a clerk who holds the right may well find himself among the
  // chosen.
  if (leaving.includes(user)) refuse('不能删除自己的账号')
  world.users = world.users.filter(known => !leaving.includes(known))
  // Sessions hold the user himself and not his id, so without this the tokens of deleted clerks
  // would go on leading to them.
  for (const [token, holder] of world.sessions) if (leaving.includes(holder)) world.sessions.delete(token)
  return ok()
}
