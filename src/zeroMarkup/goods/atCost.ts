/** Goods that are sold for what they cost: what their editor refuses and sends, and how they leave the shelf. */
import {
  conversionCheck,
  editRequest,
  emptiedPriceCheck,
  type GoodsForm,
  identityChecks,
  levelChecks,
} from '../../goods/editor/editor'
import type { GoodsCheck } from '../../goods/form/goodsFields'
import type { GoodsRecord } from '../../goods/records'

export const atCostChecks: GoodsCheck<GoodsForm>[] = [
  ...identityChecks,
  conversionCheck,
  ...levelChecks,
  emptiedPriceCheck('costPrice', '进货价'),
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
