import { choosePackage } from '../goods/choosePackage'
import { GoodsActionCard } from '../goods/list/GoodsActionCard'
import type { PackageChoice } from '../goods/packageRows'
import type { RowAction } from '../ui/lists/ActionRow'
import type { StockListRow } from './records'
import './StockCard.css'

export type ListedStock = StockListRow & PackageChoice<{ id: string; specifications: string; packageLevel: number }>

interface Props {
  row: ListedStock
  actions: RowAction[]
  onOpen(): void
  /** Another package level shall stand for the goods. */
  onPackage(id: string): void
}

/** A line of the stock list. */
export function StockCard({ row, actions, onOpen, onPackage }: Props) {
  const isShort = row.goodsQuantity < Number(row.minNumber)
  return (
    <GoodsActionCard goods={row} onClick={onOpen} actions={actions}>
      <PackageLine row={row} onPackage={onPackage} />
      <div className="number">
        当前库存:{' '}
        <b className={isShort ? 'alarm' : undefined}>
          {row.goodsQuantity} {row.packageUnit}
        </b>
      </div>
      <div className="soft number stock-card-counts">
        <span>最小库存:{row.minNumber}</span>
        <span>盘点次数:{row.goodsInventoryQuantity}</span>
      </div>
    </GoodsActionCard>
  )
}

/** The package of a row, and the button that chooses another where its goods has several. */
export function PackageLine({
  row,
  onPackage,
}: { row: Pick<ListedStock, 'id' | 'goodsName' | 'specifications' | 'morePackages'> } & Pick<Props, 'onPackage'>) {
  async function choose() {
    const chosen = await choosePackage(row)
    if (chosen) onPackage(chosen)
  }
  return (
    <div className="soft">
      {row.specifications}
      {row.morePackages.length > 0 && (
        <button
          type="button"
          className="stock-card-package"
          onClick={event => {
            event.stopPropagation()
            choose()
          }}
        >
          选择包装
        </button>
      )}
    </div>
  )
}
