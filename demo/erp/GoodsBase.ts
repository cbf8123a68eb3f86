import { classLabel } from '../../src/goods/list/filters'
import { type Action, ok } from '../erp'
import { catalogue, detailTypes } from '../ledger/catalogue'
import { goodsOfTrace } from '../ledger/codes'
import { goodsBase } from '../ledger/goodsBase'

export const GoodsType: Action = () =>
  ok({
    goodsCategory: [...new Set(catalogue.map(row => row.type))].map(value => ({ value, label: classLabel(value) })),
    goodsType: detailTypes,
  })

export const UUIDByUrl: Action = ({ world, body }) => {
  const goods = goodsOfTrace(world, body.url)
  return ok(goods ? { uuiD11: goods.goodsGuidCode } : null)
}

/** Finds by name, barcode, registration number or a label's address, within a class. */
export const GoodsSearch: Action = ({ world, body }) => {
  const text = String(body.goodName ?? '').trim()
  const registration = goodsOfTrace(world, text)?.registerNumber ?? text
  return ok(
    goodsBase.filter(
      record =>
        record.goodsCodeType === Number(body.goodsCodeType) &&
        (record.goodName.includes(text) || record.barCode === text || record.registerID === registration),
    ),
  )
}

export const AddSearchLog: Action = ({ world, body }) => {
  world.sent.push({ to: 'AddSearchLog', body })
  return ok()
}
