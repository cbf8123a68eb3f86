/*
 * Turns a goods record into the labelled texts of the detail page, in the order in which they are
 * shown. `goodsFacts` lists what every goods has and lets the class of the goods choose the lines
 * in between; blank values become "无". The check for a markup stands apart and compares the prices
 * of one level.
 */
import { yesNo } from '../core/values/words'
import { classLabel, PESTICIDE, SEED, VETERINARY_DRUG } from './list/filters'
import type { GoodsRecord, GoodsStateInfo } from './records'

type Fact = [label: string, value: string]

const orNone = (text?: string | null) => (text && text !== '--' ? text : '无')

/**
 * A missing maker may also arrive as a text that says so, with or without its label; both are
 * shown like a blank one.
 */
function manufacturer({ manufacturerName, manufacturerNameStr }: GoodsStateInfo) {
  return manufacturerNameStr === '生产商：暂无' || manufacturerName === '暂无' ? '无' : orNone(manufacturerName)
}

function factsOfClass(goods: GoodsStateInfo): Fact[] {
  const detailType: Fact = ['商品类型', orNone(goods.goodsCategoryName)]
  const maker: Fact = ['生产商', manufacturer(goods)]
  if (goods.goodsType === SEED) return [detailType, maker]
  // Past this line only pesticides and veterinary drugs are left. They show their registered name
  // and no detail type.
  if (goods.goodsType !== PESTICIDE && goods.goodsType !== VETERINARY_DRUG) return [detailType]
  return [['生物农药', yesNo(goods.isBiologyPesticideType)], ['登记名称', orNone(goods.registerName)], maker]
}

/** What the detail page says of a goods beside its prices. */
export function goodsFacts(goods: GoodsStateInfo): Fact[] {
  // `registerNameString` gives way to the number only when it is null or undefined; an empty one
  // shows "无". A shelf life of 0 days counts as none.
  return [
    ['商品分类', classLabel(goods.goodsType)],
    ...factsOfClass(goods),
    ['条形码', orNone(goods.goodsCode)],
    [goods.goodsType === PESTICIDE ? '登记证号' : '审定编号', orNone(goods.registerNameString ?? goods.registerNumber)],
    ['产品标准号', orNone(goods.permitId)],
    ['生产许可证号', orNone(goods.productionLicense)],
    ['保质期', goods.expirationDays ? `${goods.expirationDays}天` : '无'],
    ['参与积分', yesNo(goods.isScore)],
  ]
}

/** A level that costs everybody what the store paid. */
export const hasNoMarkup = ({ costPrice, retailPrice, tradePrice, memberPrice }: GoodsRecord) =>
  [retailPrice, tradePrice, memberPrice].every(price => price === costPrice)
