import { Tag } from 'antd-mobile'
import { GoodsActionCard } from '../../goods/list/GoodsActionCard'
import { PackageLine } from '../../stock/StockCard'
import type { RowAction } from '../../ui/lists/ActionRow'
import { isShort, type StockRow } from './stock'

interface Props {
  row: StockRow
  onWarning(): unknown
  onReplenish(): void
  onPackage(id: string): void
}

export function DistributorStockCard({ row, onWarning, onReplenish, onPackage }: Props) {
  const actions: RowAction[] = [{ text: '预警设置', color: 'warning', onClick: onWarning }]
  if (isShort(row)) actions.push({ text: '分销配货', color: 'primary', onClick: onReplenish })
  return (
    <GoodsActionCard goods={row} onClick={onWarning} actions={actions}>
      <PackageLine row={row} onPackage={onPackage} />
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
    </GoodsActionCard>
  )
}
