import { memo } from 'react'
import { GoodsRow, PackageButton, Stepper } from '../../cart/GoodsRow'
import type { Count } from '../../cart/records'
import { toThousands } from '../../core/values/money'
import { unitOf } from '../cart'
import type { PurchaseRow } from '../records'

interface Props {
  row: PurchaseRow
  /** How many are bought. */
  count?: Count
  picker: {
    step(row: PurchaseRow, step: 1 | -1): void
    /** Opens the goods' dialog (弹出框). */
    tanchukuang(row: PurchaseRow): void
    pickGoodsPackage(row: PurchaseRow): void
  }
}

/** A goods of the catalogue with its count in the cart. Drawn anew only when one of the two changes. */
export const CatalogueRow = memo(function CatalogueRow({ row, count, picker }: Props) {
  const name = row.goodName
  return (
    <GoodsRow
      name={name}
      goods={row}
      picture={row.minImgUrl}
      onOpen={() => picker.tanchukuang(row)}
      packages={
        row.morePackages.length > 0 && <PackageButton name={name} onClick={() => picker.pickGoodsPackage(row)} />
      }
      stepper={
        <Stepper name={name} count={count} onPlus={() => picker.step(row, 1)} onMinus={() => picker.step(row, -1)} />
      }
      facts={
        <>
          <span>规格：{row.specifications}</span>
          <span>
            当前库存：{row.goodsQuantity ?? 0}
            {unitOf(row)}
          </span>
        </>
      }
    >
      <span>
        进货价格：<span className="price">{toThousands(row.costPrice)}元</span>
      </span>
    </GoodsRow>
  )
})
