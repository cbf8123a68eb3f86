/** The preview of a document as the clerk corrects it, and what is written of it. */
import type { Check } from '../../core/input/checks'
import { decimal, sumOf, toMoney } from '../../core/values/money'
import type { GoodsRecord } from '../../goods/records'
import { isNoCount, isNoFigure } from '../../stock/typedLine'
import { type LedgerPreview, type LedgerPreviewLine, PURCHASE, WHOLESALE } from '../records'

export const priceKey = ({ orderType }: Pick<LedgerPreview, 'orderType'>) =>
  orderType === WHOLESALE ? 'tradePrice' : orderType === PURCHASE ? 'costPrice' : 'retailPrice'

export const subtotalOf = (preview: LedgerPreview, line: LedgerPreviewLine) =>
  decimal(line.quantity).times(decimal(line[priceKey(preview)]))

/** A gift may come with its goods' prices, and is not paid for. */
export const totalOf = (preview: LedgerPreview) =>
  sumOf(preview.details.filter(line => !line.isGift).map(line => subtotalOf(preview, line)))

export const blankLine = (temporaryId: number): LedgerPreviewLine => ({
  goodsId: temporaryId,
  goodsName: '',
  isGift: false,
  packageUnit: '',
  specMetering: 0,
  specUnit: '',
  quantity: 1,
  retailPrice: 0,
  tradePrice: 0,
  costPrice: 0,
})

type Prices = Pick<LedgerPreviewLine, 'retailPrice' | 'tradePrice' | 'costPrice'>

/** A price of 0 is one that was never set, and is asked for. The kind, and with it the price that counts, may change. */
export const askedPrices = ({ retailPrice, tradePrice, costPrice }: Prices) => ({
  retailPrice: toMoney(retailPrice) || '',
  tradePrice: toMoney(tradePrice) || '',
  costPrice: toMoney(costPrice) || '',
})

/**
 * The goods takes the place of a line: one of it, at its own price. Two lines may have the same goods, so it is the whole
 * line that is looked for.
 */
export function withGoods(preview: LedgerPreview, replaced: LedgerPreviewLine, goods: GoodsRecord): LedgerPreview {
  const sought = JSON.stringify(replaced)
  const place = preview.details.findIndex(line => JSON.stringify(line) === sought)
  const chosen = {
    ...goods,
    goodsId: goods.id,
    isGift: replaced.isGift,
    quantity: 1,
    ...askedPrices(goods),
  }
  return { ...preview, details: preview.details.map((line, index) => (index === place ? chosen : line)) }
}

const isNoNumber = (figure: LedgerPreviewLine['quantity']) => (figure ?? '') === '' || isNoFigure(figure)

export const previewChecks: Check<LedgerPreview>[] = [
  [
    ({ details }) => details.length === 0,
    '请录音，上传文件或输入内容识别商品，若无匹配商品，请仔细核对识别商品是否存在',
  ],
  [({ details }) => details.some(({ quantity }) => isNoCount(quantity)), '请输入正确的数量'],
  [
    preview => preview.details.some(line => (line.isGift ? isNoFigure : isNoNumber)(line[priceKey(preview)])),
    '请输入正确的单价',
  ],
]

const typedFields = ['quantity', 'retailPrice', 'tradePrice', 'costPrice'] as const

/** What was typed goes as numbers; all else as it came. */
export function sentLine(line: LedgerPreviewLine): LedgerPreviewLine {
  const sent = { ...line }
  for (const field of typedFields) if (typeof line[field] === 'string') sent[field] = toMoney(line[field])
  return sent
}
