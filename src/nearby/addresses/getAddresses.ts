/*
 * Asks the server for the delivery addresses of the current buyer, showing the loading sign
 * meanwhile.
 */
import { $list } from '../../core/servers/server'
import type { DeliveryAddressRecord } from '../records'
import { buyerId, buyerUrl } from '../requests'

export const getAddresses = () =>
  $list<DeliveryAddressRecord>({ url: buyerUrl('QueryUserAddressDelivery', { userId: buyerId() }), loading: true })
