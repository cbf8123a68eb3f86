/*
 * Draws one goods of the stock with two prices, its stock, its package buttons and a stepper. The
 * row changes nothing itself: each tap passes the whole row to a picker method, and the new count
 * comes back as a prop. `packageButtons` also stands on its own for other lists that offer the
 * same choices.
 */
import { memo } from 'react'
import { GoodsRow, PackageButton, Stepper } from '../../cart/GoodsRow'
import { toThousands } from '../../core/values/money'
import { priceNames } from '../prices'
import type { SaleProfile } from '../profile'
import type { CartLine, PickerRow } from '../records'

interface Props {
  profile: SaleProfile
  row: PickerRow
  /** Count of the goods in the cart. */
  count?: CartLine['selectCount']
  /**
   * `memo` compares the props by identity, so the picker and the profile must stay the same
   * objects between renders, or every row is drawn again at each change of the cart.
   */
  picker: Record<
    'increaseRowQuantity' | 'decreaseRowQuantity' | 'askForLine' | 'pickGoodsPackage',
    (row: PickerRow) => void
  > & { manuTransferGoods?(row: PickerRow): void }
}

/** A goods of the stock with its count in the cart. Drawn anew only when one of the two changes. */
export const StockRow = memo(function StockRow({ profile, row, count, picker }: Props) {
  const { listPrice } = profile.picker
  // The second price must differ from the first: a `listPrice` of `retailPrice` is paired with the
  // profile's reduced price, and any other one with `retailPrice`.
  const otherPrice = listPrice === 'retailPrice' ? profile.lines.reduced : 'retailPrice'
  const name = row.goodsName
  // `packageButtons` may hold false or undefined in place of a button, which React draws as
  // nothing.
  return (
    <GoodsRow
      name={name}
      goods={row}
      onOpen={() => picker.askForLine(row)}
      packages={packageButtons(row, picker.pickGoodsPackage, picker.manuTransferGoods)}
      stepper={
        <Stepper
          name={name}
          count={count}
          onPlus={() => picker.increaseRowQuantity(row)}
          onMinus={() => picker.decreaseRowQuantity(row)}
        />
      }
      facts={
        <>
          <span>规格：{row.specifications}</span>
          <span>
            库存 {row.goodsQuantity}
            {row.packageUnit}
            {row.isScore && ' · 积分'}
          </span>
        </>
      }
    >
      <span>
        {priceNames[listPrice]}：<span className="price">￥{toThousands(row[listPrice])}</span>
      </span>
      <span>
        {priceNames[otherPrice]}：{toThousands(row[otherPrice])}
      </span>
    </GoodsRow>
  )
})

/** Packs other levels into the shown one, where anything is packed, and shows another. */
export const packageButtons = (
  row: PickerRow,
  onChoose: (row: PickerRow) => void,
  onPack?: (row: PickerRow) => unknown,
) => [
  row.canPack && onPack && (
    <button key="pack" type="button" onClick={() => onPack(row)}>
      打/拆包
    </button>
  ),
  row.morePackages.length > 0 && <PackageButton key="choose" name={row.goodsName} onClick={() => onChoose(row)} />,
]
