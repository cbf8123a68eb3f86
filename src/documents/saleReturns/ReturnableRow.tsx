/*
 * Draws a sold line as a goods row with a stepper for the units that come back. It holds no state:
 * the caller passes price and count in, and the callbacks report what was pressed. The deal price
 * is added in brackets when its formatted text differs from that of the return price.
 */
import { GoodsRow, Stepper } from '../../cart/GoodsRow'
import { type Amount, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import type { Returnable } from './returnLines'

/**
 * Whatever is not line, price or onOpen is spread into the stepper, so a prop added here reaches
 * it too.
 */
interface Props {
  line: Returnable
  price: Amount
  count?: Amount
  onOpen(): void
  onPlus(): void
  onMinus(): void
}

/** A line of the sale, with how many of it may still come back and how many do. */
export const ReturnableRow = ({ line, price, onOpen, ...stepper }: Props) => (
  <GoodsRow
    name={line.isGift ? `${line.goodsName}（赠品）` : line.goodsName}
    goods={line}
    onOpen={onOpen}
    stepper={<Stepper name={line.goodsName} {...stepper} />}
    facts={
      <>
        <span>{line.specifications}</span>
        <span>{words`可退：${line.quantity ?? 0}${line.packageUnit}`}</span>
      </>
    }
  >
    <span>
      退货价：<span className="price">{toThousands(price)}</span> 元
    </span>
    {toThousands(price) !== toThousands(line.goodsDealPrice) && (
      <span>（成交价 {toThousands(line.goodsDealPrice)}）</span>
    )}
  </GoodsRow>
)
