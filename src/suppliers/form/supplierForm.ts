/** The supplier form: what it begins with, what it refuses and what it sends. */

import { type Check, complaint } from '../../core/input/checks'
import { isTelephone, registeredNumber } from '../../core/input/patterns'
import { type RegionFields, regionOf, regionText } from '../../core/regions/regionFields'
import { DIRECT_LINK, type NamedStore, type SupplierRecord, type SupplierSource } from '../records'

export interface SupplierFields {
  /** A `sourceType`; empty until one is chosen. */
  kind: string
  supplierName: string
  contactName: string
  phone: string
  region: RegionFields
  address: string
  enterpriseCreditCode: string
  businessLicense: string
}

/** What the form stands on: the picks of the two searches, and the supplier that is edited. */
export interface Origin {
  source?: SupplierSource
  named?: NamedStore
  record?: SupplierRecord
}

/** The platform store or maker behind the supplier; its kind, where it has one, holds over the one chosen, and a direct link over both. */
function sourceOf({ source, record }: Origin) {
  if (source) return { sourceType: source.storeSaleType, sourceId: source.storeId }
  if (!record?.storeId) return undefined
  const isDirect = Number(record.sourceType) === DIRECT_LINK
  return { sourceType: isDirect ? DIRECT_LINK : record.storeSaleType, sourceId: record.storeId }
}

/** A store found by name fills a new form, but only renames a supplier that there is; the platform search wins over both. */
export function firstFields(origin: Origin): SupplierFields {
  const { source, named, record } = origin
  const held: Partial<SupplierRecord> = {
    ...(record ?? (named && namedSupplier(named))),
    ...(named && { supplierName: named.storeName }),
    ...(source && {
      supplierName: source.name ?? '',
      contactName: source.legalPersonName,
      phone: source.storeManPhone,
      address: source.address,
    }),
  }
  return {
    kind: String(record?.sourceType || ''),
    supplierName: held.supplierName ?? '',
    contactName: held.contactName ?? '',
    phone: held.phone ?? '',
    region: regionOf(held),
    address: held.address ?? '',
    enterpriseCreditCode: held.enterpriseCreditCode ?? '',
    businessLicense: held.businessLicense ?? '',
  }
}

const namedSupplier = (store: NamedStore): Partial<SupplierRecord> => ({
  ...regionOf(store),
  contactName: store.legalPersonName,
  phone: store.contactInformation,
  address: store.address,
  enterpriseCreditCode: store.enterpriseCreditCode === 'null' ? '' : store.enterpriseCreditCode,
})

export const wrongTelephone = '您输入的电话号码不正确'

/** By the field that a failure marks, and tried in this order. */
export type FieldChecks = Partial<Record<keyof SupplierFields, Check<SupplierFields>[]>>

const kind: Check<SupplierFields>[] = [[form => !form.kind, '请选择供应商类型']]

export const tourChecks: FieldChecks = {
  supplierName: [[form => !form.supplierName, '请输入供应商名称']],
  contactName: [[form => !form.contactName, '请输入联系人名称']],
  phone: [
    [form => !form.phone, '请输入联系电话'],
    [form => !isTelephone(form.phone), wrongTelephone],
  ],
}

export const newChecks: FieldChecks = {
  kind,
  supplierName: [[form => !form.supplierName.trim(), '请输入供应商名称']],
  contactName: [[form => !form.contactName.trim(), '请输入联系人名称']],
  phone: tourChecks.phone,
}

export const editChecks: FieldChecks = {
  kind,
  ...tourChecks,
  supplierName: [[form => !form.supplierName, '请输入姓名']],
}

export function firstFault(checks: FieldChecks, form: SupplierFields) {
  const faults = Object.entries(checks).map(([field, ofField]) => ({ field, text: complaint(ofField, form) }))
  return faults.find(({ text }) => text !== undefined)
}

/** The field that is marked after typing: a required one that was emptied, or the former until it is filled. */
export function markAfter(marked: string | undefined, edited: Partial<SupplierFields>): string | undefined {
  for (const field of ['supplierName', 'contactName', 'phone'] as const) {
    const text = edited[field]
    if (text === '') return field
    if (text && field === marked && (field !== 'phone' || text.length >= 11 || isTelephone(text))) return undefined
  }
  return marked
}

export function supplierBody({ kind, region, ...typed }: SupplierFields, origin: Origin) {
  const { named, record } = origin
  const source = sourceOf(origin)
  const hasRegion = region.provinceCode !== ''
  return {
    id: record?.id ?? '',
    storeId: named?.storeName === typed.supplierName ? named.storeId : '',
    ...typed,
    enterpriseCreditCode: registeredNumber(typed.enterpriseCreditCode),
    ...Object.fromEntries(Object.entries(region).filter(([name]) => hasRegion || !name.endsWith('Code'))),
    ...(record && { cityText: regionText(region) }),
    ...source,
    sourceType: source?.sourceType || Number(kind),
  }
}
