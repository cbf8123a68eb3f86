import { classLabel } from '../../src/goods/list/filters'
import type { GoodsRecord } from '../../src/goods/records'
import {
  type DepositFlowRow,
  type DepositGoodsRow,
  type DepositRefundDocument,
  type DepositRefundRequest,
  REFUNDED,
  TAKEN,
} from '../../src/recycling/deposits/records'
import { type Action, ok, only, page } from '../erp'
import { sumOf, yuan } from '../ledger/amounts'
import {
  type DepositRefund,
  holdingsOf,
  refundDeposit,
  refundsOf,
  revokeRefund,
  standingRefund,
} from '../ledger/deposits'
import { isWithin, type TradeDocument } from '../ledger/documents'
import { bookedGoods, catalogueOf } from '../ledger/goods'
import { memberOf } from '../ledger/members'
import type { World } from '../ledger/world'

const goodsRow = (goods: GoodsRecord): DepositGoodsRow => ({
  ...only(goods, 'id', 'goodsName', 'specPackage', 'packageUnit', 'deposit'),
  ...only(goods, 'firstLetter', 'goodsCode', 'goodsQrCode', 'goodsGuidCode'),
  goodsCodeType: goods.goodsType,
  goodsTypeName: classLabel(goods.goodsType),
})

/** By their initials, or with `sortType` 2 by their deposits. */
export const GetGoodsInfoAll: Action = ({ world, user, body }) => {
  const rows = catalogueOf(world, user.storeId)
    .filter(goods => goods.deposit)
    .map(goodsRow)
    .sort((a, b) => (a.firstLetter ?? '').localeCompare(b.firstLetter ?? ''))
  return ok(body.sortType === 2 ? rows.sort((a, b) => a.deposit! - b.deposit!) : rows)
}

export const GetMemeberGoodsInfo: Action = ({ world, user, query }) =>
  ok(
    holdingsOf(world, memberOf(world, user.storeId, query.get('memberId'))).map(({ goodsId, deposit, count }) => ({
      ...goodsRow(bookedGoods(world, goodsId)),
      deposit,
      saleCount: count,
    })),
  )

export const Add: Action<DepositRefundRequest> = ({ world, user, body }) => {
  refundDeposit(world, user, body)
  return ok()
}

export const Delete: Action = ({ world, user, query }) => {
  revokeRefund(world, standingRefund(world, user.storeId, query.get('orderid')))
  return ok()
}

const head = (refund: DepositRefund) => ({
  ...only(refund, 'id', 'orderNo'),
  storeMemberName: refund.memberName,
  createTime: refund.time,
  totalAmount: refund.due,
  actualAmount: refund.paid,
})

/** With as much of a sale's fields as its receipt needs. */
const document = (world: World, refund: DepositRefund): DepositRefundDocument => ({
  ...head(refund),
  userName: refund.salesman.name,
  salemanName: refund.salesman.name,
  salemanPhone: refund.salesman.phone,
  createTimeStr: refund.time,
  orderType: 2,
  actualPayAmount: refund.paid,
  actualDepositAmount: refund.paid,
  orderDepositGoods: refund.lines.map(({ goodsId, deposit, count }) => ({
    ...only(bookedGoods(world, goodsId), 'goodsName', 'specifications'),
    ...{ goodsId, deposit, quantity: count, depositAmount: yuan(count * deposit) },
    ...{ originalPrice: deposit, goodsPrice: deposit },
  })),
})

export const Get: Action = ({ world, user, query }) =>
  ok(document(world, standingRefund(world, user.storeId, query.get('id'))))

/** The newest first. */
export const Search: Action = ({ world, user, body }) => {
  const salesmanId = body.userId?.trim()
  const rows = refundsOf(world, user.storeId)
    .filter(refund => !refund.revokedAt && isWithin(refund.time, body))
    .filter(refund => refund.memberName.includes(body.storeMemberName.trim()))
    .filter(refund => !salesmanId || refund.salesman.id === salesmanId)
    .map(refund => document(world, refund))
  return page(rows.reverse(), body)
}

function movementsOfTrade({ kind, state, lines, deposit, cancellation, ...trade }: TradeDocument): DepositFlowRow[] {
  if (!deposit || (state !== 'done' && !cancellation)) return []
  const row = {
    ...only(trade, 'id', 'orderNo'),
    storeMemberName: trade.partnerName || '[匿名]',
    createTime: trade.time,
    totalAmount: yuan(sumOf(lines, line => line.count * line.deposit)),
    actualAmount: deposit,
  }
  if (kind === 'saleReturn') return [{ ...row, depositType: 3, depositTypeName: '退货退押金' }]
  const taken = { ...row, depositType: TAKEN }
  if (!cancellation) return [taken]
  return [taken, { ...row, depositType: 2, depositTypeName: '撤单退押金', createTime: cancellation.time }]
}

function movementsOfRefund(refund: DepositRefund): DepositFlowRow[] {
  const paidOut = { ...head(refund), depositType: REFUNDED }
  if (!refund.revokedAt) return [paidOut]
  return [paidOut, { ...paidOut, depositType: 5, depositTypeName: '撤销退押金', createTime: refund.revokedAt }]
}

/** The newest first. */
export const SearchDeposit: Action = ({ world, user, body }) => {
  const trades = world.documents.filter(({ storeId }) => storeId === user.storeId)
  const rows = [...trades.flatMap(movementsOfTrade), ...refundsOf(world, user.storeId).flatMap(movementsOfRefund)]
    .filter(row => row.orderNo!.includes(body.orderNo.trim()))
    .filter(row => row.storeMemberName!.includes(body.storeMemberName.trim()))
    .sort((a, b) => a.createTime!.localeCompare(b.createTime!))
  return page(rows.reverse(), body)
}
