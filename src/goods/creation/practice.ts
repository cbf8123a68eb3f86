/** The form of a new goods in the beginner's tour: it tells of too many decimals where the real one cuts them. */
import type { Check } from '../../core/input/checks'
import { barCodeCheck } from '../form/goodsFields'
import { FERTILISER, PESTICIDE } from '../list/filters'
import { type LevelPrices, newGoodsRules, type PairField, typeDiscount, typePrice } from '../prices/pricePair'
import { isPrice } from './goodsAdd'
import { isRegistered, type NewGoods } from './newGoods'

const pairFields = {
  memberPrice: { decimals: 2, name: '会员价格', noRetail: '输入会员价' },
  memberDiscount: { decimals: 1, name: '会员折扣', noRetail: '输入零售价' },
  tradeDiscount: { decimals: 1, name: '批发折扣', noRetail: '输入批发折扣' },
  tradePrice: { decimals: 2, name: '批发价格', noRetail: '输入批发价' },
}

const isTooFine = (field: PairField, text: string) => (text.split('.')[1] ?? '').length > pairFields[field].decimals
const tooFineText = (field: PairField) => `${pairFields[field].name}请输入至小数点后${pairFields[field].decimals}位！`

/** The prices after a discount or its price was typed, and what is said of it. */
export function practisePair(prices: LevelPrices, field: PairField, typed: string): [LevelPrices, string?] {
  if (!prices.retailPrice)
    return [{ ...prices, [field]: field === 'memberPrice' ? typed : '' }, pairFields[field].noRetail]
  if (isTooFine(field, typed)) return [{ ...prices, [field]: typed }, tooFineText(field)]
  const type = field.endsWith('Discount') ? typeDiscount : typePrice
  return [
    type(prices, field.startsWith('member') ? 'member' : 'trade', typed, { ...newGoodsRules, discountDecimals: 2 }),
  ]
}

const isWrong = (name: 'costPrice' | 'retailPrice') => (form: NewGoods) => {
  const price = form.levels[0].prices[name]
  return price ? !isPrice(price) : form.goodsType !== FERTILISER
}

const checksWith = (otherPacking: Check<NewGoods>[]): Check<NewGoods>[] => [
  barCodeCheck,
  [form => !form.goodsName, '请输入商标名'],
  [form => !form.goodsCategoryName, '请选择商品类型'],
  [form => form.goodsType === PESTICIDE && !form.registerNumber, '请输入登记证号'],
  [form => isRegistered(form) && !form.specMetering, '请输入正确的小包规格'],
  [form => isRegistered(form) && !/^\d/.test(form.specMetering), '请输入合法的小包规格'],
  [form => isRegistered(form) && !form.specUnit, '请选择小包包装单位'],
  [form => isRegistered(form) && !form.levels[0].packageUnit, '请选择小包包装'],
  ...otherPacking,
  [isWrong('costPrice'), '请输入正确的进货价'],
  [isWrong('retailPrice'), '请输入正确的零售价'],
  ...(Object.keys(pairFields) as PairField[]).map(
    (field): Check<NewGoods> => [form => isTooFine(field, form.levels[0].prices[field]), tooFineText(field)],
  ),
]

export const checkGuideGoodsForm = checksWith([])

/** The tour's checks on a page where the goods that are no pesticides need their content and package too. */
export const packedPracticeChecks = checksWith([
  [form => !form.specMetering, '请输入正确的化肥规格'],
  [form => !form.specUnit, '请输入正确的化肥包装单位'],
  [form => !form.levels[0].packageUnit, '请输入正确的化肥包装'],
])
