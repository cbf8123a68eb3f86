import { AddOutline, DownOutline, MinusOutline } from 'antd-mobile-icons'
import { memo } from 'react'
import { toThousands } from '../../core/money'
import { GoodsMarks } from '../../goods/GoodsCard'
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
  return (
    <li className="card stock-row">
      <button type="button" className="stock-row-goods" onClick={() => picker._tanchukuang(row)}>
        <span className="stock-row-name">
          <GoodsMarks goods={row} />
          {row.goodsName}
        </span>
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
      </button>
      <div className="stock-row-packages">
        {row.canPack && (
          <button type="button" onClick={() => picker.manuTransferGoods(row)}>
            打/拆包
          </button>
        )}
        {row.morePackages.length > 0 && (
          <button type="button" aria-label={`${row.goodsName}选择包装`} onClick={() => picker.pickGoodsPackage(row)}>
            {row.packageUnit} <DownOutline />
          </button>
        )}
      </div>
      <div className="stock-row-count">
        {count !== undefined && (
          <>
            <button type="button" aria-label={`减少${row.goodsName}`} onClick={() => picker.decreaseRowQuantity(row)}>
              <MinusOutline />
            </button>
            <output className="number">{Number(count)}</output>
          </>
        )}
        <button
          type="button"
          className="add"
          aria-label={`增加${row.goodsName}`}
          onClick={() => picker.increaseRowQuantity(row)}
        >
          <AddOutline />
        </button>
      </div>
    </li>
  )
})
