/** Who asks, and for which store, is known by the session; what the bodies say of it is not read. */
import type {
  ActivityDetailRecord,
  BindGoodsLine,
  CompareGoodsRecord,
  RegionActivityRecord,
  StoreActivityRecord,
} from '../../src/activities/records'
import { AddDays, dateText, now } from '../../src/core/values/time'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import {
  type Activity,
  activityOf,
  candidatesFor,
  joinActivity,
  participationIn,
  participationsOf,
} from '../ledger/activities'
import { storeOf } from '../ledger/stores'
import { refuse } from '../refuse'

/** Every activity is under way, whenever the demo runs. */
const dayIn = (days: number) => dateText(AddDays(now(), days))

/**
 * `Number` turns the approval into 1 or 0, and the date stays null until approval. The store name
 * is left null for the joined list to fill in.
 */
const listed = ({ id, name, maker, isApproved }: Activity): RegionActivityRecord => ({
  id,
  activityName: name,
  approvalStatus: Number(isApproved),
  approvalDate: isApproved ? dayIn(-20) : null,
  createUserName: maker.contact,
  storeName: null,
  manufactorName: maker.name,
})

/**
 * A missing search word lets all named rows through; a row without a name is dropped.
 */
const searched = ({ body }: ErpCall, rows: RegionActivityRecord[]) =>
  page(
    rows.filter(({ activityName }) => activityName?.includes(body.wordKey?.trim() ?? '')),
    body,
  )

export const QueryStoreRegionActivityPageList: Action = call => {
  // Participations have ids of their own, so the comparison must use their `activityId`.
  const joined = participationsOf(call.world, call.user.storeId).map(({ activityId }) => activityId)
  return searched(call, call.world.activities.filter(({ id }) => !joined.includes(id)).map(listed))
}

export const QueryStoreActivityListByStoreId: Action = call => {
  const { storeName } = storeOf(call.world, call.user)
  return searched(
    call,
    participationsOf(call.world, call.user.storeId).map(({ id, activityId, userName }): StoreActivityRecord => {
      const activity = activityOf(call.world, activityId)
      const { id: manufactorId } = activity.maker
      // The order matters: the fields after the spread replace those of the activity. `id` becomes
      // the participation's, which is what `StoreActivityRemove` expects as `storeActivityId`, and
      // the creator becomes the user who joined instead of the maker's contact.
      return { ...listed(activity), id, activityId, createUserName: userName, storeName, manufactorId }
    }),
  )
}

export const AddStoreActivity: Action = ({ world, user, body }) => {
  joinActivity(world, user, body.activityId)
  return ok()
}

export const StoreActivityRemove: Action = ({ world, user, body }) => {
  const own = participationsOf(world, user.storeId)
  // The search covers the asker's participations alone, so the id of another store's participation
  // is refused.
  const left = own.find(({ id }) => id === body.storeActivityId) ?? refuse('门店未参与该活动')
  // The entry is dropped by identity, which works as long as `participationsOf` hands out the
  // stored objects themselves.
  world.participations = world.participations.filter(joined => joined !== left)
  return ok()
}

export const QueryActivityById: Action = ({ world, query }) => {
  const { name, maker, isWholesale, content, goods } = activityOf(world, query.get('activityId'))
  // The period is counted from the moment of the call, from 20 days back to 40 days ahead.
  const detail: ActivityDetailRecord = {
    activityName: name,
    activityOrganizationName: maker.name,
    activityStartDate: dayIn(-20),
    activityEndDate: dayIn(40),
    isRetail: true,
    isWholesale,
    activityStatus: 0,
    activityGoodsList: goods.map(one => ({ ...one, placeAddress: maker.place, remarks: '', optionType: 1 })),
    activityContent: content,
  }
  return ok(detail)
}

export const CompareGoods: Action = ({ world, user, query }) => {
  const { activityId, bound } = participationIn(world, user.storeId, query.get('activityId'))
  return ok(
    activityOf(world, activityId).goods.map(({ id, goodsName, ...described }): CompareGoodsRecord => {
      // The candidates are matched against the whole goods record, while the answer carries `id`
      // and `goodsName` under their activity names. If g1 is bound to b7 and the candidates are b5
      // and b7, b7 is marked as bound.
      const details = candidatesFor(world, user.storeId, { id, goodsName, ...described }).map(own => ({
        ...only(own, 'baseGoodsId', 'goodsName', 'specMetering', 'specUnit', 'packageUnit'),
        goodsId: own.id,
        selectSpecs: own.specPackage,
        isBindItem: own.baseGoodsId === bound[id],
      }))
      // A binding counts only while its goods are still among the candidates. `isAdd` is set when
      // there are no candidates at all, so there is nothing to bind to.
      const isBind = details.some(({ isBindItem }) => isBindItem)
      const binding = { isBind, isAdd: details.length === 0, bindId: isBind ? `bind-${id}` : null }
      return { ...described, ...binding, activityGoodsId: id, activityGoodsName: goodsName, details }
    }),
  )
}

/** All lines or none. */
export const SaveBindGoods: Action<BindGoodsLine[]> = ({ world, user, body }) => {
  // This pass only checks and collects. A refusal in any line ends the action before the loop
  // below writes the first binding.
  const bindings = body.map(({ organizationId, activityGoodsId, baseGoodsId }) => {
    const isNamed = ({ id }: { id: string }) => id === activityGoodsId
    const activity = world.activities.find(({ goods }) => goods.some(isNamed)) ?? refuse('活动商品不存在')
    if (activity.maker.id !== organizationId) refuse('厂家不正确')
    // The `!` holds because the activity was found by the same `isNamed` test.
    const candidates = candidatesFor(world, user.storeId, activity.goods.find(isNamed)!)
    if (!candidates.some(own => own.baseGoodsId === baseGoodsId)) refuse('本地商品不存在')
    return { joined: participationIn(world, user.storeId, activity.id), activityGoodsId, baseGoodsId }
  })
  // If two lines name the same activity goods, the later one wins.
  for (const { joined, activityGoodsId, baseGoodsId } of bindings) joined.bound[activityGoodsId] = baseGoodsId
  return ok()
}

export const ConfirmBind: Action = ({ world, user, body }) => {
  const joined = participationIn(world, user.storeId, body.activityId)
  if (activityOf(world, joined.activityId).maker.id !== body.organizationId) refuse('厂家不正确')
  // One saved binding is enough; goods of the activity may remain unbound.
  if (Object.keys(joined.bound).length === 0) refuse('请先保存本地商品')
  joined.isSynced = true
  return ok()
}
