/*
 * Shows the medication of one diagnosis in two modes, chosen by isClickClean. At first the
 * prescribed lines are listed and only their doses can be changed, in a dialog. Clearing replaces
 * them by one empty row and switches to editing in place, where goods can be picked and rows added
 * or deleted. The diagnosis belongs to the caller, so each change goes up as a new object.
 */
import { Button } from 'antd-mobile'
import { guid } from '../../core/values/guid'
import type { MedicationLine } from '../../sale/prescription/records'
import { destructive } from '../../ui/buttons'
import { ChoiceField } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { cleared, emptyRow, type SaleDiagnosis } from './adapting'
import { DoseFields } from './DoseFields'
import { preventionCheck } from './dose'
import { Medication } from './Sheet'

interface Props {
  diagnosis: SaleDiagnosis
  onChange(diagnosis: SaleDiagnosis): void
  selectGoods(row: MedicationLine): void
}

/** The medication of a diagnosis before it is sold: its doses are changed in a dialog, or it is cleared and written anew. */
export function SaleMedication({ diagnosis, onChange, selectGoods }: Props) {
  const rows = diagnosis.recipeGoodsParams
  const setRows = (recipeGoodsParams: MedicationLine[]) => onChange({ ...diagnosis, recipeGoodsParams })
  // The row is found by identity, not by key, so it must be the very object that is in the present
  // rows; with another one nothing changes.
  const editRow = (row: MedicationLine, edited: Partial<MedicationLine>) =>
    setRows(rows.map(other => (other === row ? { ...row, ...edited } : other)))

  async function editRecipeGoods(row: MedicationLine) {
    const edited = await openForm({
      title: row.goodsName,
      fields: row,
      checks: [preventionCheck],
      // The methods are locked in this mode, because they come from the prescription.
      children: (line, change) => <DoseFields keepsMethods line={line} change={change} />,
    })
    // A dialog that is closed without a result leaves the row as it was.
    if (edited) editRow(row, edited)
  }

  // Nothing in this component resets the flag, so clearing cannot be undone here. Rows are neither
  // added nor removed in this mode, which is why their index is enough as a React key.
  if (!diagnosis.isClickClean)
    return (
      <>
        {rows.map((row, at) => (
          <Medication key={at} line={row}>
            <Button onClick={() => void editRecipeGoods(row)}>修改</Button>
          </Medication>
        ))}
        <div className="page-buttons">
          <Button {...destructive} onClick={() => onChange(cleared(diagnosis, guid()))}>
            清空用药，重新填写
          </Button>
        </div>
      </>
    )
  // Rows can be deleted from the middle here, so each needs its own key, which guid() supplies for
  // new ones. All rows may be deleted; then only the button to add one is left.
  return (
    <>
      {rows.map(row => (
        <div key={row.key} className="medication">
          <ChoiceField label="药品" placeholder="请选择" text={row.goodsName} onClick={() => selectGoods(row)} />
          <DoseFields line={row} change={edited => editRow(row, edited)} />
          <Button block fill="none" color="danger" onClick={() => setRows(rows.filter(other => other !== row))}>
            删除此行
          </Button>
        </div>
      ))}
      <div className="page-buttons">
        <Button onClick={() => setRows([...rows, emptyRow(guid())])}>添加一行</Button>
      </div>
    </>
  )
}
