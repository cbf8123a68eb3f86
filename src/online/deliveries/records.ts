/*
 * Describes a delivery as its courier's pages read it, and the numbers of its states.
 */
import type { Figures, Texts } from '../../core/records'

export const deliveryStates = { assigned: 0, accepted: 10, underWay: 20, arrived: 30, cancelled: 90 }

/** An online order in the hands of a courier. */
export interface DeliveryOrderRecord
  extends Texts<'orderNo' | 'sourceOrderNo' | 'createDate' | 'createUser' | 'sendStoreName' | 'sendStorePhone'>,
    Texts<'receiveStoreName' | 'receivePhone' | 'receiveAddress'>,
    Texts<'deliveryUser' | 'deliveryPhone' | 'deliveryUserId'>,
    Texts<'acceptDate' | 'deliveryDate' | 'arrivalDate'>,
    Figures<'orderState'> {
  id: string
  /**
   * Both lists may be missing or null, so readers have to allow for that. `cancellationOf` takes
   * the last matching entry, so the order matters.
   */
  historyList?: Texts<'optionName' | 'optionUser' | 'optionUserDate'>[] | null
  detailsList?: ({ goodsName: string } & Texts<'specPackage' | 'packageUnit'> & Figures<'quantity'>)[] | null
}
