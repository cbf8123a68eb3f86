/** A return to a bound supplier and a transfer to another branch, as the server is sent them. */
import type { Texts } from '../../core/records'
import { purchaseReturnRequest, type ReturnTerms } from '../../documents/purchaseReturns/request'
import type { ReturnCartLine } from '../../documents/purchaseReturns/returnCart'
import { DIRECT_LINK } from '../../suppliers/records'

/** A store that is bound to the chain's head; `id` is that of the head's record of it. */
export interface ChainBranchRecord extends Texts<'bindStoreName' | 'phoneNumber'> {
  id: string
  bindUserId: string
  isBrachStore?: boolean | null
}

export type OnlineReturnRequest = ReturnType<typeof onlineReturnRequest>

/** The warehouse is named once, and the lines know their goods by id alone. */
export function onlineReturnRequest(lines: ReturnCartLine[], terms: ReturnTerms) {
  const { returnGoods, remark, orderTime, ...money } = purchaseReturnRequest(lines, terms)
  return {
    ...money,
    returnGoods: returnGoods.map(({ wareHouseId, goodsName, specPackage, ...line }) => line),
    wareHouseId: lines[0].wareHouseId,
    remark,
    orderTime,
  }
}

export type TransferRequest = ReturnType<typeof transferRequest>

export const transferRequest = (lines: ReturnCartLine[], terms: ReturnTerms, branch: ChainBranchRecord) => ({
  ...onlineReturnRequest(lines, { ...terms, storeSupplierId: '' }),
  toSourceStoreId: branch.bindUserId,
  toSourceStoreName: branch.bindStoreName,
  toSourceMemberId: branch.id,
  toSourcePhone: branch.phoneNumber,
})

export const returnPath = (sourceType?: number | string | null) =>
  Number(sourceType) === DIRECT_LINK ? '/Api/Wholesale/OnlineReturn' : '/api/OrderOnline/OnlineReturn'
