/** Another store's goods on its way into a catalogue: its form, and the body that adds it. */

import { decimal, toMoney } from '../../core/values/money'
import { text } from '../../core/values/words'
import { longUnits } from '../../goods/base/template'
import { FERTILISER, OTHER, PESTICIDE, SEED } from '../../goods/list/filters'
import { computeZK, type LevelPrices, newGoodsRules, type Pair, pairs } from '../../goods/prices/pricePair'
import type { GoodsBaseRecord, GoodsRecord, GoodsStateInfo } from '../../goods/records'

type OfferedLevel = GoodsStateInfo['diffFields'][number] & Pick<GoodsRecord, 'deposit'>

export interface OfferedGoods extends Omit<GoodsStateInfo, 'diffFields'> {
  diffFields?: OfferedLevel[] | null
}

export interface CopyForm {
  goods: Omit<OfferedGoods, 'diffFields'>
  /** Rising, each with the texts of its price fields. A price that was `setByDiscount` is sent as that text. */
  levels: { level: OfferedLevel; prices: LevelPrices; setByDiscount?: Record<string, boolean> }[]
  goodsCode: string
  goodsQrCode: string | null
  isCodeGenerated: boolean
  /** The address of the picture that is shown; empty for none. */
  picture: string
}

const amounts = ['costPrice', 'retailPrice', 'memberPrice', 'tradePrice', 'deposit'] as const

/** "kg" and "KG" read "千克"; "Kg" stays. */
const shownUnit = (unit?: string | null) =>
  Object.entries(longUnits).find(([short]) => unit === short.toLowerCase() || unit === short.toUpperCase())?.[1] ?? unit

/** Empty where there is nothing to compare. */
function discountOf(prices: Pick<LevelPrices, 'retailPrice' | `${Pair}Price`>, pair: Pair): string {
  const discount = computeZK(prices.retailPrice, prices[`${pair}Price`], 1)
  return discount && discount !== '0' ? discount : ''
}

const withDiscounts = (prices: Omit<LevelPrices, `${Pair}Discount`>): LevelPrices => ({
  ...prices,
  memberDiscount: discountOf(prices, 'member'),
  tradeDiscount: discountOf(prices, 'trade'),
})

/** `copiedPicture` is the address of the goods' picture where it had to be copied into the store's storage. */
export function copyForm({ diffFields, ...goods }: OfferedGoods, copiedPicture?: string): CopyForm {
  return {
    goods: { ...goods, specUnit: shownUnit(goods.specUnit) },
    levels: [...(diffFields ?? [])]
      .sort((a, b) => a.packageLevel - b.packageLevel)
      .map(level => ({
        level,
        prices: withDiscounts({
          costPrice: text(level.costPrice),
          retailPrice: text(level.retailPrice),
          memberPrice: text(level.memberPrice),
          tradePrice: text(level.tradePrice),
          deposit: text(level.deposit),
        }),
      })),
    goodsCode: goods.goodsCode ?? '',
    goodsQrCode: goods.goodsQrCode ?? null,
    isCodeGenerated: false,
    picture: (goods.maxImgUrl && copiedPicture) || goods.maxImgUrlStr || '',
  }
}

/** The goods base, its barcodes and this form know four classes. All other goods count as pesticides. */
export const baseClass = ({ goods }: Pick<CopyForm, 'goods'>) =>
  [SEED, FERTILISER, OTHER].find(type => type === Number(goods.goodsType)) ?? PESTICIDE

/** The fields hand on what was typed, and `typedPrices` bounds it. */
export const priceRules = newGoodsRules

/**
 * A level's prices after a key was typed in one of them. A new retail price changes the discounts, not the other
 * prices. A member price above it becomes the retail price. A trade price above it is refused, and becomes again what
 * it was when its field was `entered`, not what the keys before have made of it.
 */
export function typedPrices(
  before: LevelPrices,
  typed: LevelPrices,
  edited: keyof LevelPrices,
  entered: LevelPrices,
): LevelPrices {
  if (edited === 'retailPrice') return withDiscounts({ ...before, retailPrice: typed.retailPrice })
  const isAboveRetail = decimal(typed[edited]).gt(decimal(typed.retailPrice))
  if (edited === 'memberPrice' && isAboveRetail) return withDiscounts({ ...typed, memberPrice: typed.retailPrice })
  return edited === 'tradePrice' && isAboveRetail ? entered : typed
}

/** A hit under another registration would make a goods that is half the one and half the other. */
export const isOtherGoods = ({ registerNumber }: CopyForm['goods'], { registerID }: GoodsBaseRecord) =>
  Boolean(registerNumber && registerID) && registerNumber !== registerID

const sharedFields = ['registerName', 'specUnit', 'manufacturerName', 'permitId', 'productionLicense'] as const

/** A goods of the goods base fills the fields that both records have, as far as it knows them. */
export function withBaseRecord(goods: CopyForm['goods'], hit: GoodsBaseRecord): CopyForm['goods'] {
  const filled = { ...goods, specMetering: Number(hit.specMetering) || goods.specMetering }
  for (const field of sharedFields) filled[field] = hit[field] || goods[field]
  return { ...filled, specUnit: shownUnit(filled.specUnit) }
}

function savedLevel({ level, prices, setByDiscount }: CopyForm['levels'][number]) {
  const sentPrice = (name: keyof LevelPrices) => (setByDiscount?.[name] ? prices[name] : toMoney(prices[name]))
  const typed = Object.fromEntries(amounts.map(name => [name, sentPrice(name)]))
  const changed = amounts.filter(name => prices[name] !== text(level[name])).map(name => [name, typed[name]])
  const discounts = pairs.map(pair => {
    const discount = discountOf(prices, pair)
    return [`${pair}Discount`, discount ? decimal(discount).toFixed(1) : 0]
  })
  return { ...level, ...Object.fromEntries(changed), goodsPrice: { ...typed, ...Object.fromEntries(discounts) } }
}

/** `storage` is the address in front of the names of stored pictures. */
export const copyBody = (form: CopyForm, targetStoreId: string, storage: string) => ({
  goods: {
    ...form.goods,
    goodsCode: form.goodsCode || (form.goods.goodsCode && ''),
    goodsQrCode: form.goodsQrCode,
    diffFields: form.levels.map(savedLevel),
    maxImgUrl: form.picture ? withoutStart(form.picture, storage) : form.goods.maxImgUrl,
  },
  targetStoreId,
  maxImgUrl: form.picture || undefined,
})

const withoutStart = (text: string, start: string) => (text.startsWith(start) ? text.slice(start.length) : text)
