/** Goods that are sold for what they cost: what their editor refuses and sends, and how they leave the shelf. */
import { conversionCheck, editRequest, type GoodsForm, levelsCheck } from '../../goods/editor/editor'
import { barCodeCheck, type GoodsCheck, levelPricesCheck } from '../../goods/form/goodsFields'
import type { GoodsRecord } from '../../goods/records'

const withoutCost = (form: GoodsForm) => form.levels.find(level => !/\d/.test(level.prices.costPrice))

export const atCostChecks: GoodsCheck<GoodsForm>[] = [
  [form => !form.goodsCategoryName, '请选择商品类型', 'class', 'alert'],
  [form => form.isBiologyPesticideType === 'true' && !form.biologyPesticideType, '请选择生物农药类型', 'registration'],
  [form => !form.goodsName, '请填写商标名', 'identity'],
  [...barCodeCheck, 'identity', 'alert'],
  conversionCheck,
  levelsCheck,
  // The server would store a blank as 0.00 in all four prices.
  [withoutCost, form => `请输入正确的价格！（${withoutCost(form)?.packageUnit}的进货价）`, 'levels'],
  [...levelPricesCheck, 'levels'],
]

export function atCostRequest(form: GoodsForm) {
  const request = editRequest(form)
  return {
    ...request,
    diffFields: request.diffFields.map(({ isGoodsProfit: _, ...level }) => ({
      ...level,
      retailPrice: level.costPrice,
      memberPrice: level.costPrice,
      tradePrice: level.costPrice,
    })),
    registerNumber: form.loaded.registerNumber,
    registerName: form.registerName,
    isZeroPriceGoods: true,
  }
}

type Shelved = Pick<GoodsRecord, 'packageLevel' | 'state'>

/** Why a level stays on the shelf: the larger ones come off first. */
export const shelfRefusal = (level: Shelved, levels: Shelved[]) =>
  levels.some(other => other.packageLevel > level.packageLevel && other.state === 1)
    ? '请从最大包装开始下架！'
    : undefined
