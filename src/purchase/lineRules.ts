/** What the dialog of a purchase line accepts, in each of the places that open it. */

import { roundCount, writtenCount } from '../cart/quantity'
import type { Count } from '../cart/records'
import type { Check } from '../core/input/checks'
import { decimal } from '../core/values/money'
import { isNoCount, isNoPrice } from '../stock/typedLine'
import type { LineChange } from './cart'

/** As typed. */
export interface LineFields {
  costPrice: string
  number: string
}

export interface LinePlace {
  buttons: { cancel: string; ok: string }
  editsPrice: boolean
  readCount(typed: string): Count
  badCount: string
}

export const onRow: LinePlace = {
  buttons: { cancel: '取消', ok: '确定' },
  editsPrice: true,
  readCount: roundCount,
  badCount: '请输入正确的商品数量!',
}

export const inCart: LinePlace = { ...onRow, badCount: '请输入正确的商品数量！' }

export const onOrder: LinePlace = {
  buttons: { cancel: '否', ok: '是' },
  editsPrice: false,
  readCount: writtenCount,
  badCount: '请输入正确的商品数量',
}

export const lineChecks = ({ badCount }: LinePlace): Check<LineFields>[] => [
  [({ number }) => isNoCount(number), badCount],
  [({ costPrice }) => isNoPrice(costPrice), '请输入正确的商品价格!'],
]

/** A price that could not be edited stays as it is, with all its decimals. */
export const takeLine = (
  { number, costPrice }: LineFields,
  { readCount }: LinePlace,
  editsPrice: boolean,
): LineChange => ({
  number: readCount(number),
  ...(editsPrice && { costPrice: decimal(costPrice).toNumber() }),
})
