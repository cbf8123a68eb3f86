/*
 * Shows stock rows either as cards or as columns of a wide table. Both take the same props for a
 * row, so its actions, its opening and its change of package behave alike in either layout. The
 * caller owns the rows: this code only reports a tap or the id of a chosen package.
 */
import { choosePackage } from '../goods/choosePackage'
import { GoodsCard, GoodsMarks } from '../goods/GoodsCard'
import { goodsTitle } from '../goods/goodsTitle'
import type { PackageChoice } from '../goods/packageRows'
import { RowButton } from '../ui/buttons'
import type { Action } from '../ui/choices/ActionButtons'
import { RowActions } from '../ui/lists/RowActions'
import type { Table } from '../ui/lists/Rows'
import { useSubmit } from '../ui/submit'
import type { StockListRow } from './records'

export type ListedStock = StockListRow & PackageChoice<{ id: string; specifications: string; packageLevel: number }>

interface Props {
  row: ListedStock
  actions: Action[]
  onOpen(): void
  /** Another package level shall stand for the goods. */
  onPackage(id: string): void
}

/**
 * Only a stock strictly below the minimum is marked: 4 against 5 is, 5 against 5 is not. A minimum
 * of null counts as 0.
 */
const stockOf = ({ goodsQuantity, minNumber, packageUnit }: ListedStock) => (
  <b className={goodsQuantity < Number(minNumber) ? 'alarm' : undefined}>
    {goodsQuantity} {packageUnit}
  </b>
)

/** The stock list on a wide screen, told what a card of each row would get. */
export const stockTable = (propsOf: (row: ListedStock) => Props): Table<ListedStock> => ({
  // `propsOf` is called anew for a tap and for the cells that need it, so it should be cheap and
  // free of side effects.
  onOpen: row => propsOf(row).onOpen(),
  columns: [
    {
      title: '商品',
      cell: row => (
        <>
          <GoodsMarks goods={row} />
          <b>{row.goodsName}</b>
        </>
      ),
    },
    {
      title: '规格',
      cell: row => (
        <div className="soft">
          {row.specifications}
          <OtherPackageButton {...propsOf(row)} />
        </div>
      ),
    },
    { title: '当前库存', isFigure: true, cell: stockOf },
    { title: '最小库存', isFigure: true, cell: row => row.minNumber },
    { title: '盘点次数', isFigure: true, cell: row => row.goodsInventoryQuantity },
    { title: '操作', isFigure: true, cell: row => <StockActions {...propsOf(row)} /> },
  ],
})

function StockActions({ actions }: Pick<Props, 'actions'>) {
  // A second tap would ask the same question again, over the first.
  const { submit } = useSubmit()
  // The async wrapper gives `submit` a promise even if `run` returns nothing, and turns an error
  // thrown directly into a rejection. The text serves as the key, so it must differ between the
  // actions of a row.
  return actions.map(({ text, run }) => <RowButton key={text} text={text} onClick={() => submit(async () => run())} />)
}

/** A line of the stock list. */
export function StockCard({ row, actions, onOpen, onPackage }: Props) {
  // The quantity is drawn by the function the table uses too, so the low-stock mark follows one
  // rule in both.
  return (
    <GoodsCard
      goods={row}
      onClick={onOpen}
      side={
        <>
          <RowActions subject={goodsTitle(row.goodsName, row.specifications)} actions={actions} />
          <div className="row-buttons">
            <OtherPackageButton row={row} onPackage={onPackage} />
          </div>
        </>
      }
    >
      <div className="soft">{row.specifications}</div>
      <div className="number">当前库存: {stockOf(row)}</div>
      <div className="soft number facts-line">
        <span>最小库存:{row.minNumber}</span>
        <span>盘点次数:{row.goodsInventoryQuantity}</span>
      </div>
    </GoodsCard>
  )
}

/** Chooses another package for a row whose goods has several. */
export function OtherPackageButton({
  row,
  onPackage,
}: { row: Pick<ListedStock, 'id' | 'goodsName' | 'specifications' | 'morePackages'> } & Pick<Props, 'onPackage'>) {
  // With no other package there is nothing to choose, so the button is left out.
  if (row.morePackages.length === 0) return null
  async function choose() {
    const chosen = await choosePackage(row)
    // An empty result leaves the row as it is.
    if (chosen) onPackage(chosen)
  }
  return <RowButton text="选择包装" onClick={choose} />
}
