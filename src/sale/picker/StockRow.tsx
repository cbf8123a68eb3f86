import { memo } from 'react'
import { GoodsRow, PackageButton, Stepper } from '../../cart/GoodsRow'
import { toThousands } from '../../core/money'
import type { CartLine, PickerRow } from '../records'

interface Props {
  row: PickerRow
  /** Count of the goods in the cart. */
  count?: CartLine['selectCount']
  picker: Record<
    'increaseRowQuantity' | 'decreaseRowQuantity' | '_tanchukuang' | 'manuTransferGoods' | 'pickGoodsPackage',
    (row: PickerRow) => void
  >
}

/** A goods of the stock with its count in the cart. Drawn anew only when one of the two changes. */
export const StockRow = memo(function StockRow({ row, count, picker }: Props) {
  const name = row.goodsName
  return (
    <GoodsRow
      name={name}
      goods={row}
      onOpen={() => picker._tanchukuang(row)}
      packages={
        <>
          {row.canPack && (
            <button type="button" onClick={() => picker.manuTransferGoods(row)}>
              打/拆包
            </button>
          )}
          {row.morePackages.length > 0 && (
            <PackageButton name={name} unit={row.packageUnit} onClick={() => picker.pickGoodsPackage(row)} />
          )}
        </>
      }
      stepper={
        <Stepper
          name={name}
          count={count}
          onPlus={() => picker.increaseRowQuantity(row)}
          onMinus={() => picker.decreaseRowQuantity(row)}
        />
      }
    >
      <span className="soft">{row.specifications}</span>
      <span className="number">
        <span className="price">￥{toThousands(row.retailPrice)}</span>
        <span className="soft"> 会员 {toThousands(row.memberPrice)}</span>
      </span>
      <span className="soft number">
        库存 {row.goodsQuantity}
        {row.packageUnit}
        {row.isScore && ' · 积分'}
      </span>
    </GoodsRow>
  )
})
