/** The form of the user's unit in the programmes: what fills it, what it checks and what it sends. */

import type { RecyclingPointRecord } from '../../account/records'
import type { Check } from '../../core/input/checks'
import { hasPosition, positionOf } from '../../core/regions/geocoder'
import { regionOf, regionText } from '../../core/regions/regionFields'
import type { Parts } from '../../core/values/merge'
import { addressFields, type Place, regionCodes } from '../../store/profile/form'
import { isContactPhone } from '../../store/profile/patterns'

export interface UnitForm
  extends Place,
    Record<'name' | 'legalPersonName' | 'contactInformation' | 'description', string> {
  /** The record that the form began with: the unit, or the store's profile. */
  loaded: RecyclingPointRecord
}

/** The form as it was laid aside. */
export interface UnitSnapshot extends RecyclingPointRecord {
  phone?: string
  mdName?: string
  storeDetail?: RecyclingPointRecord
}

/** `left` is the address that another page has left, in its segments: for a record that has none. */
export function unitForm(record: RecyclingPointRecord, left: string[]): UnitForm {
  const [leftAddress = '', longitude, latitude] = left
  const address = record.address || regionText(record)
  const position = address ? record : { longitude, latitude }
  return {
    ...regionOf(record),
    loaded: record,
    name: record.name ?? '',
    legalPersonName: record.legalPersonName ?? '',
    contactInformation: record.contactInformation ?? '',
    description: record.description ?? '',
    address: address || leftAddress,
    ...positionOf(position),
    foundAs: hasPosition(position) ? address || leftAddress : '',
  }
}

/** The position is looked for by itself. */
export const unitParts: Parts<UnitForm> = { together: [addressFields] }

/** The address is looked for within its region, whose names come before it once. */
export function restoredForm(snapshot: UnitSnapshot, left: string[]): UnitForm {
  const [region, typed] = [regionText(snapshot), snapshot.address ?? '']
  const address = typed.startsWith(region) ? typed : region + typed
  const form = unitForm({ ...snapshot, name: snapshot.mdName, contactInformation: snapshot.phone, address }, left)
  return { ...form, foundAs: '', loaded: { ...snapshot.storeDetail, id: snapshot.id } }
}

/** A region that was chosen anew needs a county, and a stored one its city. */
export const isVague = (form: UnitForm) =>
  regionText(form) === regionText(form.loaded) ? !form.cityName : !form.countyName

/** What greys the button while the user types. */
export const typingChecks: Check<UnitForm>[] = [
  [form => !form.legalPersonName, '请填写法人代表'],
  [form => form.contactInformation.length < 11, '联系电话至少11位'],
  [form => !form.name, '请填写单位名称'],
  [form => !form.address, '请填写详细地址'],
]

export const unitChecks: Check<UnitForm>[] = [
  [form => form.legalPersonName.length < 2, '请输入正确的法人姓名，法人姓名至少为2字符,！'],
  [form => !form.contactInformation, '请输入你的电话号码'],
  [form => !isContactPhone(form.contactInformation), '您输入的电话号码不正确'],
  [form => form.name.trim().length < 2, '请输入正确的门店名称，门店名称至少2字符！'],
  [form => !regionText(form), '请选择单位地区'],
  [form => !form.address.trim(), '请输入详细地址'],
]

/** Where the map has not found the address, the unit stays where it was. */
export const unitBody = (form: UnitForm) => ({
  id: form.loaded.id ?? '',
  name: form.name.trim(),
  longitude: String(positionOf(form).longitude),
  latitude: String(positionOf(form).latitude),
  address: form.address,
  type: 3,
  ...regionOf(form),
  legalPersonName: form.legalPersonName,
  contactInformation: form.contactInformation,
  regionId: regionCodes(form).join('/'),
  subType: 1,
  description: form.description,
  subTypeName: '农资店',
})

export const snapshotOf = (form: UnitForm, createId?: string) => ({
  phone: form.contactInformation,
  mdName: form.name,
  ...unitBody(form),
  createId,
  deleteId: '',
  isLimited: false,
  storeDetail: form.loaded,
})
