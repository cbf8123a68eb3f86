import { classLabel } from '../../src/goods/list/filters'
import { type Action, ok } from '../erp'
import { catalogue, detailTypes } from '../ledger/catalogue'
import { goodsOfTrace } from '../ledger/codes'
import { registeredUses, vegetables } from '../ledger/crops'
import { goodsBase, unstockedOfTrace } from '../ledger/goodsBase'

export const GoodsType: Action = () =>
  ok({
    goodsCategory: [...new Set(catalogue.map(row => row.type))].map(value => ({ value, label: classLabel(value) })),
    // No store stocks feed yet; an activity brings some.
    goodsType: [...detailTypes, { value: '5001', label: '配合饲料', parentId: 5 }],
  })

export const UUIDByUrl: Action = ({ world, body }) => {
  const uuiD11 = unstockedOfTrace(body.url)?.guidCode ?? goodsOfTrace(world, body.url)?.goodsGuidCode
  return ok(uuiD11 ? { uuiD11 } : null)
}

/** Finds by name, barcode, registration number or a label's address, within a class. */
export const GoodsSearch: Action = ({ world, body }) => {
  const text = String(body.goodName ?? '').trim()
  const registration = goodsOfTrace(world, text)?.registerNumber ?? unstockedOfTrace(text)?.registerID ?? text
  return ok(
    goodsBase.filter(
      record =>
        record.goodsCodeType === Number(body.goodsCodeType) &&
        (record.goodName?.includes(text) || record.barCode === text || record.registerID === registration),
    ),
  )
}

export const AddSearchLog: Action = ({ world, body }) => {
  world.sent.push({ to: 'AddSearchLog', body })
  return ok()
}

/** Knows the pesticides that are registered for a vegetable, and warns of those for cowpeas. */
export const GetPesticideVegetableEntity: Action = ({ world, query }) => {
  const registrationNo = query.get('registrationNo')?.toUpperCase() ?? null
  const crops = registeredUses(world.goods, registrationNo).map(use => use.split('_')[0])
  if (crops.includes('豇豆')) return ok({ registrationNo }, { msg: '豇豆用药用途必需填写,农药监管必需！' })
  return ok(crops.some(crop => vegetables.includes(crop)) ? { registrationNo } : null)
}
