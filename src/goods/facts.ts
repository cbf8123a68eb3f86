import type { GoodsStateInfo } from './records'

type Fact = [label: string, value: string]

export const classNames: Record<number, string> = { 1: '农药', 2: '兽药', 3: '种子', 4: '农肥', 9: '其他' }

const orNone = (text?: string | null) => (text && text !== '--' ? text : '无')
const yesNo = (value?: boolean) => (value ? '是' : '否')

function manufacturer({ manufacturerName, manufacturerNameStr }: GoodsStateInfo) {
  return manufacturerNameStr === '生产商：暂无' || manufacturerName === '暂无' ? '无' : orNone(manufacturerName)
}

/** What the detail page says of a goods beside its prices; it depends on the class. */
export function goodsFacts(goods: GoodsStateInfo): Fact[] {
  const detailType: Fact = ['商品类型', orNone(goods.goodsCategoryName)]
  const maker: Fact = ['生产商', manufacturer(goods)]
  const ofClass: Fact[] =
    goods.goodsType === 3
      ? [detailType, maker]
      : goods.goodsType === 1 || goods.goodsType === 2
        ? [['生物农药', yesNo(goods.isBiologyPesticideType)], ['登记名称', orNone(goods.registerName)], maker]
        : [detailType]
  return [
    ['商品分类', classNames[goods.goodsType ?? 0] ?? ''],
    ...ofClass,
    ['条形码', orNone(goods.goodsCode)],
    [goods.goodsType === 1 ? '登记证号' : '审定编号', orNone(goods.registerNameString ?? goods.registerNumber)],
    ['产品标准号', orNone(goods.permitId)],
    ['生产许可证号', orNone(goods.productionLicense)],
    ['保质期', goods.expirationDays ? `${goods.expirationDays}天` : '无'],
    ['参与积分', yesNo(goods.isScore)],
  ]
}

/** A level that costs everybody what the store paid. */
export const hasNoMarkup = ({
  costPrice,
  retailPrice,
  tradePrice,
  memberPrice,
}: GoodsStateInfo['diffFields'][number]) =>
  costPrice === retailPrice && costPrice === tradePrice && costPrice === memberPrice
