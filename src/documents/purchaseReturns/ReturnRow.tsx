/*
 * Lays out one goods of a warehouse with its specification, its stock and, where a price name is
 * given, its price. It keeps no state: count and price come in as props, and taps, steps and the
 * choice of a package go back out through callbacks.
 */
import { GoodsRow, PackageButton, Stepper } from '../../cart/GoodsRow'
import { type Amount, decimal, toThousands } from '../../core/values/money'
import type { StockRow } from './returnCart'

interface Props {
  row: StockRow
  /** None where prices are hidden. */
  priceName?: string
  price: Amount
  /**
   * Undefined while the cart has no line for this row.
   */
  count?: Amount
  onOpen(): void
  onStep(step: 1 | -1): void
  /** Where the goods has other package levels. */
  onChoosePackage?(): void
}

/** A goods in the warehouse, with how many of it go back. */
export function ReturnRow({ row, priceName, price, count, onOpen, onStep, onChoosePackage }: Props) {
  const name = row.goodsName
  // The stepper is left out only at a stock of exactly 0. The row can still be opened then, and
  // the cart's tanchukuang answers with a message instead of the dialog.
  return (
    <GoodsRow
      name={name}
      goods={row}
      picture={row.minImgUrl}
      onOpen={onOpen}
      packages={onChoosePackage && <PackageButton name={name} onClick={onChoosePackage} />}
      stepper={
        !decimal(row.goodsQuantity).eq(0) && (
          <Stepper name={name} count={count} onPlus={() => onStep(1)} onMinus={() => onStep(-1)} />
        )
      }
      facts={
        <>
          <span>规格：{row.specifications}</span>
          <span>
            当前库存：{row.goodsQuantity ?? 0}
            {row.packageUnit}
          </span>
        </>
      }
    >
      {priceName && (
        <span>
          {priceName}：<span className="price">{toThousands(price)}元</span>
        </span>
      )}
    </GoodsRow>
  )
}
