import { flow } from '../core/storage/flow'
import { anyRecord, chosenLines, drafts, flag, json, perSession, record, text } from '../core/storage/keyForms'
import type { ReturnOrderInfo } from './orders/returns'
import type {
  PurchaseLine,
  RegisteredFarmer,
  ReturnLine,
  SubsidyFarmer,
  SubsidyOrderLine,
  SubsidyProject,
  SubsidyProjectConfig,
  SubsidySaleOrder,
} from './records'
import type { Sale } from './sale/sale'

export const saleFlow = flow('subsidySale')
export const returnFlow = flow('subsidyReturn')
export const purchaseFlow = flow('subsidyPurchase')

const holdsLines = (value: unknown, field: string) => {
  const lines = (value as Record<string, unknown> | null)?.[field]
  return Array.isArray(lines) && lines.every(line => line?.id)
}

export const subsidyKeys = perSession({
  /** The project of a sale while its farmer is picked, or the one that a farmer applies for. */
  project: record<SubsidyProject>('id'),
  /** The sale as its page shows it, until it is booked or given up. */
  subRetail_info: json<Sale>(sale => holdsLines(sale, 'goodsList')),
  /** Crop and cart stay too: after a reload, for more goods, and after a look at the farmers. */
  subRetail_backType: flag,
  /** For the page that takes an order's pictures, which removes it. */
  projectConfig: anyRecord<SubsidyProjectConfig>(),

  /** The tapped row of the orders; the same and its lines for a return. */
  subOrderDetail: record<SubsidySaleOrder>('id'),
  orderReturnDetail: record<SubsidySaleOrder>('id'),
  orderReturnGoods: chosenLines<SubsidyOrderLine>('id'),
  /** What is to be returned; its confirmation removes it. */
  returnOrderInfo: json<ReturnOrderInfo>(info => holdsLines(info, 'selectedGoods')),

  /** The tapped row of the region's projects, and that of the register. */
  projectDetail: record<SubsidyProject>('id'),
  curItem: record<RegisteredFarmer>('id'),

  /** The purchase whose lines are shown. */
  orderPurchaseId: text,
  /** A new purchase: its project, its lines and the cart's total, until it is made or given up. */
  projectId: text,
  gwcList: chosenLines<PurchaseLine>('goodsId', 'saleCount'),
  totalAmout: text,
})

export const subsidyDrafts = drafts({
  /** The picked farmer. He is his project's, by its id. */
  farmer: record<SubsidyFarmer>('id'),
  /** The lines of an order, with what is to come back of each, for a run of `returnFlow`. */
  subsidyReturnLines: chosenLines<ReturnLine>('id'),
  /** What was typed and chosen on a confirmation, for the run of its flow. */
  subsidyNotes: record<{ comm: string; prints: boolean }>('comm'),
  subsidyPurchaseTyped: record<{ comm: string; targetOrgId: string }>('comm', 'targetOrgId'),
})

export const forgetFarmer = () => subsidyDrafts.farmer('').remove()

/** The sale is booked or given up, or its project is another. */
export function forgetSale() {
  const { project, subRetail_info, subRetail_backType } = subsidyKeys
  for (const key of [project, subRetail_info, subRetail_backType]) key.remove()
  forgetFarmer()
  saleFlow.end()
}

export function forgetPurchase() {
  const { projectId, gwcList, totalAmout } = subsidyKeys
  for (const key of [projectId, gwcList, totalAmout]) key.remove()
  purchaseFlow.end()
}
