/** The reports of the zero-markup programme. */
import type { BranchSalesRow } from '../../../src/zeroMarkup/records'
import { type Action, type ErpCall, ok, page } from '../../erp'
import { sumOf, yuan } from '../../ledger/amounts'
import { type DocumentLine, isWithin } from '../../ledger/documents'
import { bookedGoods } from '../../ledger/goods'
import type { World } from '../../ledger/world'
import { keptAmount, soldCropId } from '../../ledger/zeroMarkup'
import { saleRow } from './sale'

/** The own store, and for a head that says so its branches. */
const reportedStores = ({ world, user }: ErpCall, isMainStore: boolean) =>
  world.stores.filter(({ id, headStoreId }) => id === user.storeId || (isMainStore && headStoreId === user.storeId))

/**
 * Takes sales in every state, cancelled ones too, so each caller has to filter by state itself.
 */
const salesOf = (world: World, storeId: string, period: Parameters<typeof isWithin>[1]) =>
  world.documents.filter(sale => sale.storeId === storeId && soldCropId(sale) && isWithin(sale.time, period))

/**
 * Without a name every line passes; with one, the name must match in full.
 */
const isOfGoods = (world: World, goodsName?: string) => (line: DocumentLine) =>
  !goodsName || bookedGoods(world, line.goodsId).goodsName === goodsName

/**
 * Passes true whatever the request says, so a head store is always offered its branches.
 */
export const GetZeroPriceBranchStoreSelect: Action = call =>
  ok(reportedStores(call, true).map(store => ({ branchStoreId: store.id, branchStoreName: store.storeName })))

export const GetZeroSaleMoney: Action = call => {
  const { world, body } = call
  // A store that sold nothing still gets its row, with zeros.
  const rows = reportedStores(call, body.isMainStore).map((store): BranchSalesRow => {
    // Lines of other goods are dropped first, then sales with no line left. So orderCount counts
    // sales, not lines, and the money covers only the goods asked for.
    const sold = salesOf(world, store.id, { startTime: body.startDate, endTime: body.endDate })
      .filter(({ state }) => state === 'done')
      .map(({ lines }) => lines.filter(isOfGoods(world, body.goodsName)))
      .filter(lines => lines.length > 0)
    const saleMoney = sumOf(sold, keptAmount)
    // The percentage is a whole number such as 5: sales of 2000 then give a subsidy of 100.
    const subsidyMoney = yuan((saleMoney * Number(body.subsidyPercentage)) / 100)
    return { branchStoreName: store.storeName, orderCount: sold.length, saleMoney, subsidyMoney }
  })
  return ok(rows, { totalCount: rows.length })
}

/** The newest first. The region is the one that the buyer lives in. */
export const ZeroPriceList: Action = call => {
  const { world, body } = call
  // The code is compared with the end of the buyer's regionId. Once a region is asked for, a buyer
  // who is not among the members is left out.
  const livesThere = (memberId: string) =>
    !body.townRegionCode || world.members.find(({ id }) => id === memberId)?.regionId.endsWith(body.townRegionCode)
  // A sale that is not done is listed only if it carries a cancellation. The filter by orderState
  // comes after the mapping because saleRow works that state out. Times are compared as text, and
  // as the sort is stable, the reverse before it decides the order of rows with equal times.
  const rows = reportedStores(call, body.isMainStore)
    .filter(({ id }) => !body.brachStoreId || id === body.brachStoreId)
    .flatMap(({ id, storeName }) =>
      salesOf(world, id, body)
        .filter(sale => (sale.state === 'done' || sale.cancellation) && sale.orderNo.includes(body.orderNo ?? ''))
        .filter(({ partnerId }) => (!body.storeMemberId || partnerId === body.storeMemberId) && livesThere(partnerId))
        .filter(({ lines }) => lines.some(isOfGoods(world, body.goodsName)))
        .map(sale => ({ ...saleRow(world, sale), storeName })),
    )
    .filter(({ orderState }) => !body.orderState || orderState === Number(body.orderState))
    .reverse()
    .sort((a, b) => String(b.createTimeStr).localeCompare(String(a.createTimeStr)))
  return page(rows, body)
}
