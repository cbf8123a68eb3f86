/*
 * Shows one package of a distributor's stock with its warning level and the actions on it.
 * `isShort` decides the colour, the tag and whether replenishing is offered, so the three agree.
 */
import { Tag } from 'antd-mobile'
import { GoodsCard } from '../../goods/GoodsCard'
import { OtherPackageButton } from '../../stock/StockCard'
import { RowButton } from '../../ui/buttons'
import { isShort, type StockRow } from './stock'

interface Props {
  row: StockRow
  onWarning(): unknown
  onReplenish(): void
  onPackage(id: string): void
}

export function DistributorStockCard({ row, onWarning, onReplenish, onPackage }: Props) {
  // Stock equal to the warning level is enough: 5 against 5 is not short, 4.9 against 5 is. A
  // missing warning level counts as 0, so only a negative stock is short then. A tap on the card
  // does the same as the warning button.
  return (
    <GoodsCard goods={row} onClick={onWarning}>
      <div className="soft">{row.specifications}</div>
      <div className="soft">{[row.goodsTypeName, row.goodsCategoryName].filter(Boolean).join('/')}</div>
      <div className="number">
        当前库存:{' '}
        <b className={isShort(row) ? 'alarm' : undefined}>
          {row.goodsQuantity} {row.packageUnit}
        </b>{' '}
        {isShort(row) ? (
          <Tag fill="outline" color="danger">
            库存不足
          </Tag>
        ) : (
          <Tag fill="outline" color="primary">
            库存充足
          </Tag>
        )}
      </div>
      <div className="soft number">
        预警库存:{row.number ?? 0} {row.packageUnit}
      </div>
      <div className="row-buttons">
        <OtherPackageButton row={row} onPackage={onPackage} />
        <RowButton text="预警设置" onClick={onWarning} />
        {isShort(row) && <RowButton text="分销配货" onClick={onReplenish} />}
      </div>
    </GoodsCard>
  )
}
