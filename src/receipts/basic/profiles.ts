import { receiptsKeys } from '../keys'
import { type SettingItem, xiaopiaoData_Set, xiaopiaoData_SetTui } from '../settings'

/** What tells the basic settings of the sale receipt from those of the return. */
export interface BasicProfile {
  type: 1 | 2
  name: string
  pages: { view: string; editor: string }
  /** The server expects at least so many records. */
  bodyLength: number
  /** The form in which it takes `parentNodeType` back. */
  nodeType(value?: string | null): number | string | null
  showsPrescription: boolean
  /** Keeps the saved settings where printing reads them. */
  cache(items: SettingItem[]): void
}

export const saleBasics: BasicProfile = {
  type: 1,
  name: '销售小票',
  pages: { view: 'xiaopiao_xiaoshou_xq', editor: 'xiaopiao_xiaoshou_bj' },
  bodyLength: 25,
  nodeType: value => (/^\d+$/.test(String(value)) ? Number(value) : null),
  showsPrescription: true,
  cache: items => receiptsKeys.saleXiaopiao.set(xiaopiaoData_Set(items)),
}

export const returnBasics: BasicProfile = {
  type: 2,
  name: '退货小票',
  pages: { view: 'xiaopiao_tuihuo_xq', editor: 'xiaopiao_tuihuo_bj' },
  bodyLength: 21,
  nodeType: value => String(value ?? null),
  showsPrescription: false,
  cache: items => receiptsKeys.tuiXiaopiao.set(xiaopiaoData_SetTui(items)),
}
