/*
 * Loads a short list of formulas through the caller's `ask` and shows each as a tile that opens
 * its detail. A failure leaves only the button that asks again.
 */
import { open } from '../../core/navigation/address'
import { RetryButton } from '../../ui/lists/Rows'
import { Tile } from '../../ui/pictures/Tile'
import { useAnswer } from '../../ui/useAnswer'
import type { FormulaListRow } from './records'
import type { SourceCode } from './sources'

export interface FormulaTilesProps {
  ask(): Promise<FormulaListRow[]>
  /** The arguments of the detail that a tile opens. */
  detailOf(row: FormulaListRow): { id?: string | null; type: SourceCode }
}

/** A few formulas that belong to what a page shows. */
export function FormulaTiles({ ask, detailOf }: FormulaTilesProps) {
  const { answer: rows, phase, load } = useAnswer(ask)
  if (phase === 'failed') return <RetryButton onClick={load} />
  // "暂无配方" needs an answer of length 0, so nothing is shown while the rows are on their way. A row
  // for which `detailOf` gives no id has a tile that cannot be clicked.
  return (
    <div className="tiles">
      {rows?.length === 0 && <Tile name="暂无配方" />}
      {rows?.map((row, place) => (
        <Tile
          key={place}
          picture={row.formula?.imgUrl}
          name={row.formula?.formulaName}
          onClick={detailOf(row).id ? () => open('recipeDetail', detailOf(row)) : undefined}
        />
      ))}
    </div>
  )
}
