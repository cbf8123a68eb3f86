/** The basic receipt settings as the printing screens keep them, made of the items that the server keeps. */
import type { ReceiptSetting } from './records'

interface Item {
  title: string
  isSelect: boolean
  text: string
}

/** Sales and purchases. */
export const xiaopiaoData_Set = (items: Item[]): ReceiptSetting[] =>
  items.map(({ isSelect, title, text }) => ({ isSelect, value: title, text }))

/** Returns of both. */
export const xiaopiaoData_SetTui = (items: Item[]): ReceiptSetting[] =>
  items.map(({ isSelect, title, text }) => ({ isSelect, label: title, text }))
