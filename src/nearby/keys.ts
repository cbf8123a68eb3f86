import { flow } from '../core/storage/flow'
import { anyRecord, drafts, jsonText, list, perSession, persistent, record, text } from '../core/storage/keyForms'
import type { GoodsSettingsForm } from './microShop/settings'
import type { ChosenGoods, ReceivingPicks } from './receiving/receiving'
import type {
  DeliveryAddressRecord,
  PeripheralGoodsDetail,
  PeripheralLocation,
  PeripheralSettlement,
  PeripheralStoreEntry,
  PeripheralStoreInfo,
} from './records'

export const nearbyKeys = {
  ...persistent({
    /** The host's answer or the picked county; it stays until another is chosen. */
    peripheralWholesale_locationInfo: anyRecord<PeripheralLocation>(),
  }),

  ...perSession({
    /** The shop that was opened last, and what its page hands to the two pages behind it. */
    peripheralWholesale_store: record<PeripheralStoreEntry>('storeId'),
    peripheralWholesaleStoreInfo: anyRecord<PeripheralStoreInfo>(),
    peripheralWholesale_goodsDetail: record<PeripheralGoodsDetail>('id'),
    /** Its settled cart; removed once the orders are placed. */
    peripheralWholesaleSettlementData: anyRecord<PeripheralSettlement>(),
    /** The address that is being edited. */
    peripheralWholesale_updateAddress_data: record<DeliveryAddressRecord>('id'),
    /** Own goods chosen, or created, for order lines; removed when the receiving is done or left by its arrow. */
    chooseLocalGoods: list<ChosenGoods>('joinId', 'baseGoodsId'),

    /** The goods of the own shop whose poster is made. */
    shareData: record<GoodsSettingsForm>('baseGoodsId'),
    /** Its display information, for the page that shows nothing else; removed there. */
    goodsBaseInfo: jsonText,
  }),
}

/** From a settled cart to its orders. It ends too when a shop is opened, whose seller then stands in the key. */
export const orderingFlow = flow('nearbyOrdering')

export const nearbyDrafts = drafts({
  /** What the seller with that id is told with the order. */
  peripheralRemarks: text,
  /** What was picked for the receiving of the order with that id. */
  peripheralReceiving: record<ReceivingPicks>('units', 'goods'),
})
