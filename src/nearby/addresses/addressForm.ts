/** A delivery address between its record and its form. */
import type { Check } from '../../core/input/checks'
import { isTelephone } from '../../core/input/patterns'
import type { DeliveryAddressRecord } from '../records'

/**
 * Each field is a string, so the checks below can trim it without asking for null.
 */
export type AddressForm = Record<
  'id' | 'contacts' | 'phone' | 'regionId' | 'regionName' | 'addressName' | 'postalCode',
  string
>

/**
 * Without a record this gives the blank form; null and undefined both become an empty text.
 */
export const addressForm = (record: Partial<DeliveryAddressRecord> = {}): AddressForm => ({
  id: record.id ?? '',
  contacts: record.contacts ?? '',
  phone: record.phone ?? '',
  regionId: record.regionId ?? '',
  regionName: record.regionName ?? '',
  addressName: record.addressName ?? '',
  postalCode: record.postalCode ?? '',
})

/**
 * Each test is true when its field is refused, and the text beside it says why.
 */
export const addressChecks: Check<AddressForm>[] = [
  [form => !form.contacts.trim(), '请填写收货人姓名'],
  [form => !isTelephone(form.phone), '请填写正确的电话'],
  [form => !form.regionId, '请选择地区'],
  [form => !form.addressName.trim(), '请填写详细地址'],
]

/**
 * "浙江省/杭州市" and "1号" give "浙江省杭州市1号"; slashes in the typed part stay.
 */
export const wholeAddress = ({ regionName, addressName }: Partial<DeliveryAddressRecord>) =>
  (regionName ?? '').replace(/\//g, '') + (addressName ?? '')

/**
 * The joined address is derived anew from the form at each call.
 */
export const addressBody = (form: AddressForm, userId: string) => ({ ...form, userId, address: wholeAddress(form) })

/** Where orders go. Of several that are marked, the last. */
export const defaultAddress = (addresses: DeliveryAddressRecord[]) =>
  addresses.filter(address => address.isDefault).pop()
