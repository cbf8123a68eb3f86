/** What a settled cart costs, and what is sent to make orders of it. */
import type Big from 'big.js'
import type { UserInfo } from '../../core/user'
import { cents, decimal, sumOf } from '../../core/values/money'
import { waysText } from '../cart/cartLines'
import type { DeliveryAddressRecord, PeripheralSettlement, SettlementGroup } from '../records'

/**
 * Counts lines rather than pieces: one line with quantity 5 adds 1, and a group without a list
 * shows 0.
 */
export const groupTitle = (group: SettlementGroup) => `${waysText(group)}（${group.goodsSKUList?.length ?? 0}件商品）`

/** The sum is rounded after each line, as the server does. */
const groupAmount = ({ goodsSKUList }: SettlementGroup): Big =>
  (goodsSKUList ?? []).reduce(
    (sum, line) => cents(decimal(line.quantity).times(decimal(line.salePrice)).plus(sum)),
    decimal(0),
  )

/**
 * Adds group sums that are already rounded, so the total can differ from one rounded only at the
 * end: two lines of 0.105 in a group make 0.11, then 0.215, which becomes 0.22.
 */
export const amountTotal = (groups: SettlementGroup[]): Big => sumOf(groups.map(groupAmount))

/**
 * Number() lets a pay type held as text match the numeric code. No matching group gives a sum of
 * nothing.
 */
export const amountByPayType = (groups: SettlementGroup[], payType: number): Big =>
  amountTotal(groups.filter(group => Number(group.goodsPayType) === payType))

interface Confirmed {
  /** The seller. */
  storeId: string | undefined
  /**
   * Only the address, region, postal code, contact and phone are copied into the body; the
   * record's own id is not.
   */
  address: DeliveryAddressRecord
  remarks: string
  /**
   * The buyer's storeId is sent as userStoreId, because storeId in the body is the seller's.
   */
  buyer: Partial<Pick<UserInfo, 'userId' | 'userName' | 'storePhone' | 'storeId'>>
}

/** Whatever the settlement holds goes back as it came. */
export const confirmBody = (settlement: PeripheralSettlement, { storeId, address, remarks, buyer }: Confirmed) => ({
  ...settlement,
  storeId,
  address: address.address,
  postalCode: address.postalCode,
  regionId: address.regionId,
  regionName: address.regionName,
  contacts: address.contacts,
  phone: address.phone,
  remarks,
  orderList: (settlement.orderList ?? []).map(group => ({
    ...group,
    goodsSKUList: (group.goodsSKUList ?? []).map(line => ({
      ...line,
      goodsVersion: line.goodsVersionString,
      skuVersion: line.skuVersionString,
    })),
  })),
  userId: buyer.userId,
  userName: buyer.userName,
  userPhone: buyer.storePhone,
  userStoreId: buyer.storeId,
})

export type ConfirmBody = ReturnType<typeof confirmBody>
