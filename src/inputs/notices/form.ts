/** The form in which a notice is published or edited. */
import type { StoreRecord } from '../../account/records'
import type { Check } from '../../core/input/checks'
import { isPhone } from '../../core/input/patterns'
import type { BusinessDemandRecord } from '../records'
import { type Medium, mediaOf } from './media'
import { typeOptions } from './notice'

export const MOST_CHARACTERS = 300

export interface NoticeForm {
  /**
   * A value from `typeOptions`: '1' for a demand, '2' for a supply.
   */
  businessType: string
  contactPhone: string
  content: string
  media: Medium[]
  /** Not edited: the notice takes its contact and its region from these two. */
  store: StoreRecord
  regionId: string
}

/**
 * An empty notice gives the form for a new one: the type falls back to 1 and the phone to that of
 * the store. A notice without content shows its title as the text.
 */
export const noticeForm = (notice: BusinessDemandRecord, store: StoreRecord, regionId: string): NoticeForm => ({
  businessType: String(Number(notice.businessType) || 1),
  contactPhone: notice.contactPhone || store.contactInformation || '',
  content: notice.content || notice.title || '',
  media: mediaOf(notice.images),
  store,
  regionId,
})

/**
 * Besides what `isPhone` accepts, a landline passes: 0 and two or three digits, an optional
 * hyphen, then seven or eight digits, as in 0571-8800100.
 */
const isReachable = (phone: string) => isPhone(phone) || /^0\d{2,3}-?\d{7,8}$/.test(phone)

/**
 * The order decides what is told first, so an empty phone is asked for before its shape is judged.
 * Spreading the text counts an emoji made of a surrogate pair as one character, where `length`
 * would count two.
 */
export const noticeChecks: Check<NoticeForm>[] = [
  [form => !typeOptions.some(({ value }) => value === form.businessType), '请选择供需类型'],
  [form => !form.contactPhone.trim(), '请输入联系电话'],
  [form => !isReachable(form.contactPhone.trim()), '请输入正确的联系电话'],
  [form => !form.regionId, '未获取到当前地区信息'],
  [form => [...form.content.trim()].length > MOST_CHARACTERS, '商机内容最多300字'],
]

/**
 * `addresses` are handed in because the form's media may still be local files. A store with a
 * province but no city gives just the province, without a slash.
 */
export const noticeBody = ({ store, ...form }: NoticeForm, addresses: string[]) => ({
  title: '',
  content: form.content.trim(),
  images: addresses.join(','),
  contactUser: store.legalPersonName || store.name || '',
  contactPhone: form.contactPhone.trim(),
  businessType: Number(form.businessType),
  regionId: form.regionId,
  regionName: [store.provinceName, store.cityName].filter(Boolean).join('/'),
})
