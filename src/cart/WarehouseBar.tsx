import { confirm } from '../core/tell'
import { stockKeys } from '../stock/keys'
import type { WarehouseRecord } from '../stock/records'
import { warehouseLabel } from '../stock/warehouses'
import { ChoiceButtons } from '../ui/choices/ChoiceButtons'
import { openForm } from '../ui/forms/formDialog'
import './WarehouseBar.css'

/** Asks for one of some warehouses; undefined when it was cancelled. */
export async function chooseWarehouse(warehouses: WarehouseRecord[], current: WarehouseRecord) {
  const chosen = await openForm({
    title: '仓库选择',
    fields: { id: current.id },
    children: ({ id }, change) => (
      <ChoiceButtons
        options={warehouses.map(other => ({ value: other.id, label: warehouseLabel(other) }))}
        value={id}
        onChange={next => change({ id: next })}
      />
    ),
  })
  return warehouses.find(({ id }) => id === chosen?.id)
}

/** A cart holds goods of one warehouse, and is emptied with the change. */
export const mayChangeWarehouse = async (lineCount: number) =>
  lineCount === 0 || confirm('已有选择商品，是否切换仓库？')

/** Names the warehouse whose stock is offered, and changes it. */
export function WarehouseBar(props: { warehouse?: WarehouseRecord; onChange(warehouse: WarehouseRecord): void }) {
  const { warehouse, onChange } = props
  if (!warehouse) return null

  async function choosePickerWarehouse() {
    const next = await chooseWarehouse(stockKeys.CKList.get() ?? [], warehouse!)
    if (next) onChange(next)
  }

  return <ChoiceBar label="选择仓库：" text={warehouseLabel(warehouse)} onClick={choosePickerWarehouse} />
}

/** Names something that a picker's rows depend on, and has it changed. */
export const ChoiceBar = ({ label, text, onClick }: { label: string; text: string; onClick(): void }) => (
  <button type="button" className="select choice-bar" onClick={onClick}>
    <span className="soft">{label}</span> {text}
  </button>
)
