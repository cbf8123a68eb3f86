import type { CancelRequest } from '../../src/documents/records'
import { type Action, ok, page } from '../erp'
import { cancelDocument, doneDocuments, findDocument } from '../ledger/documents'
import { bookedGoods } from '../ledger/goods'
import { orderPaidUnder, withdrawUnpaid } from '../ledger/onlineOrders'
import { checkRight } from '../ledger/roles'
import { netOf } from '../ledger/takings'
import { refuse } from '../refuse'
import { cancel, listedDocuments, ownDocument, shownDocument } from './answers/documents'
import { goodsLedgerFile, goodsLedgerTemplates } from './answers/goodsLedger'
import { addSale, saleInfo, saleRow } from './answers/sale'

/** The store agrees that its buyers get text messages; the demo world sends none. */
export const MsgStoreAdd: Action = () => ok()

/** An online order carries no id: it takes the one that its maker was given last. */
export const GetOrderId: Action = ({ world, user }) => {
  const id = world.newId('sale-')
  world.issuedOrderIds.set(user.id, id)
  return ok(id)
}

export const Add = addSale('retail')

/** Undoes an order that nobody has paid for; one that never arrived needs nothing. */
export const NoPayCancel: Action = ({ world, user, query }) => {
  const document = findDocument(world, user.storeId, query.get('id'))
  const online = orderPaidUnder(world, user.storeId, query.get('id'))
  if (document?.state === 'done' || online?.payType) refuse('订单已支付，不能撤销')
  if (online) withdrawUnpaid(world, user, online)
  else if (document?.state === 'unpaid') cancelDocument(world, user, document)
  return ok(true)
}

export const List: Action = call =>
  page(
    listedDocuments(call, 'sale').map(sale => saleRow(call.world, sale)),
    call.body,
  )

/** A member's sales, in whichever store of the chain he bought. */
export const ListNew: Action = call =>
  page(
    listedDocuments(call, 'sale', 'chain').map(sale => saleRow(call.world, sale)),
    call.body,
  )

export const Info: Action = call => ok(saleInfo(call.world, shownDocument(call, 'sale', call.query.get('id'))))

export const Cancel: Action<CancelRequest> = call =>
  ownDocument(call, 'sale', call.body.id).onlineOrderId ? refuse('线上订单不能撤销') : cancel('sale')(call)

export const GetSign: Action = call => ok(btoa(`signed:${shownDocument(call, 'sale', call.query.get('OrderId')).id}`))

export const GetStoreGoodsTemplateExcel: Action = call => ok(goodsLedgerTemplates(call))

export const GetStoreGoodsTemplateExcelApp: Action = call => ok(true, { dataExtend: goodsLedgerFile(call) })

const usages: Record<string, string> = { 除草剂: '茎叶喷雾', 杀螺剂: '撒施' }

/** How a registered pesticide is used; nothing for a number that nobody registered. */
export const GetPesticideUsage: Action = ({ world, body }) => {
  const goods = world.goods.find(({ goodsType, registerNumber }) => goodsType === 1 && registerNumber === body.param[0])
  if (!goods) return ok([])
  const usageMode = usages[goods.goodsCategoryName ?? ''] ?? '喷雾'
  const technology = '大风天或预计1小时内有雨，请勿施药。每季最多使用2次。'
  return ok([{ technology, apiRegistGoodsUseList: [{ usageMode }] }])
}

/** The lines of a salesman's sales, the newest sale first. `totalCount` counts the lines. */
export const GoodsDetail: Action = ({ world, user, body }) => {
  checkRight(world, user, 'R_ERP_1006007')
  const rows = doneDocuments(world, user.storeId, 'sale', body)
    .filter(
      sale => sale.salesmanId === body.salesmanId && (!body.storeMemberId || sale.partnerId === body.storeMemberId),
    )
    .reverse()
    .flatMap(({ orderNo, partnerName, time, lines }) =>
      lines
        .filter(line => bookedGoods(world, line.goodsId).goodsName.includes(body.goodsName))
        .map(line => ({
          id: line.id,
          orderNo,
          memberNameStr: partnerName || '[匿名]',
          createTimeStr: time,
          quantity: line.count,
          actualPayAmount: netOf(line),
        })),
    )
  return page(rows, body)
}

export { GetZeroSaleMoney, ZeroPriceList } from './answers/zeroMarkup'
