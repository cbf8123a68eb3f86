/*
 * Takes a clerk's count in a dialog, books it, and on a result other than normal offers to set the
 * book stock to it. The booking of the count and that of the adjustment each follow a fresh look
 * at the stock, which gives up if it has moved. The closures share `row` and `warehouses`, which
 * are replaced as news comes in, and each new state of the line goes to the caller through
 * `onChange`.
 */
import { uncut } from '../../core/input/typedNumber'
import { book } from '../../core/servers/book'
import { GivenUp, unlessRefused } from '../../core/servers/server'
import { alert, confirm, success, yesOrNo } from '../../core/tell'
import { words } from '../../core/values/words'
import { goodsTitle } from '../../goods/goodsTitle'
import { Field, Select } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { StockListRow, WarehouseStockRow } from '../records'
import { firstOf, stockByWarehouse } from '../warehouses'
import { afterAdjustment } from './counting'

interface Options {
  warehouseLabel(row: WarehouseStockRow): string
  /** Why the count is refused as it was typed, if it is. */
  refusal(typed: string): string | undefined
  /** Takes the line as the count, and then the adjustment, left it. */
  onChange(row: StockListRow): void
}

/** Records what the clerk counted of a goods in one warehouse, and adjusts the book stock to it if wanted. */
export async function takeStock(listed: StockListRow, options: Options) {
  let row = listed
  let warehouses = await stockByWarehouse(row.goodsId)
  // The default is read at each call, so this and `stockIn` see the list as last loaded; a list
  // passed in is searched instead. A warehouse that is not found counts as a stock of 0.
  const placeOf = (id: string, places = warehouses) => places.find(place => place.wareHouseId === id)
  const stockIn = (id: string, places = warehouses) => placeOf(id, places)?.goodsQuantity ?? 0

  /** Fails where a colleague has sold or bought since the stock was shown: the books would lose that to the count. */
  async function demandSameStock(id: string) {
    const before = stockIn(id)
    warehouses = await stockByWarehouse(row.goodsId)
    if (stockIn(id) === before) return
    // The line moves by what happened meanwhile: with 10 shown and 7 now, by -3. The throw below
    // then keeps the caller from booking a count made against the old figure.
    row = afterAdjustment(row, id, String(stockIn(id)), before)
    options.onChange(row)
    alert(words`盘点期间库存已由 ${before} 变为 ${stockIn(id)} ${row.packageUnit}，请重新盘点`, '')
    throw new GivenUp()
  }

  // Kept outside the form, which hands back its fields but not the server's answer; it stays
  // undefined when no count was booked.
  let answer: { data: { id: string; inventoryResult: string } | null } | undefined
  const form = await openForm({
    title: '库存盘点',
    ok: '保存',
    fields: { warehouse: firstOf(warehouses, row)?.wareHouseId ?? '', counted: '' },
    children: (fields, change) => (
      <>
        <Field label="商标名：">{goodsTitle(row.goodsName, row.specifications)}</Field>
        <Field label="库存数量：" wide>
          <Select
            value={fields.warehouse}
            options={warehouses.map(place => ({ value: place.wareHouseId, label: options.warehouseLabel(place) }))}
            onChange={warehouse => change({ warehouse })}
          />
        </Field>
        <Field label="盘点数量 *">
          <NumberInput
            autoFocus
            {...uncut}
            placeholder="请输入盘点数量"
            value={fields.counted}
            onChange={counted => change({ counted })}
          />
        </Field>
      </>
    ),
    checks: [[({ counted }) => options.refusal(counted), ({ counted }) => options.refusal(counted)!]],
    tell: text => alert(text, ''),
    async submit({ warehouse, counted }) {
      await demandSameStock(warehouse)
      const count = book<{ id: string; inventoryResult: string }>({
        name: `${row.goodsName}盘点`,
        url: '/Api/GoodsInventory/OneAdd',
        data: {
          goodsId: row.goodsId,
          inventoryQuantity: counted,
          stockQuantity: String(stockIn(warehouse)),
          warehouseId: warehouse,
        },
        row: row.goodsId,
        reload: () => options.onChange(row),
      })
      answer = await unlessRefused(count)
    },
  })
  if (!form || !answer) return
  const { data } = answer
  // Still holds after the second check below, which either finds this same stock or throws.
  const offered = stockIn(form.warehouse)
  // Number() keeps a figure that arrives as text from growing by a digit, "3" to "31".
  row = { ...row, goodsInventoryQuantity: Number(row.goodsInventoryQuantity) + 1 }
  options.onChange(row)
  if (!data || data.inventoryResult === '正常') return
  const question = (
    <>
      <strong>{goodsTitle(row.goodsName, row.specifications)}</strong>
      <div>{words`${placeOf(form.warehouse)?.wareHouseName}：库存由 ${offered} 改为 ${form.counted} ${row.packageUnit}`}</div>
      <div>确认调整！</div>
    </>
  )
  // The count is on record by now; declining leaves just the book stock as it is.
  if (!(await confirm(question, { title: '系统提示', ...yesOrNo }))) return
  await demandSameStock(form.warehouse)
  await book({
    name: `${row.goodsName}库存调整`,
    url: `/Api/GoodsInventory/OneAddGoodsInventoryAdjust?id=${encodeURIComponent(data.id)}`,
    row: [row.goodsId, form.warehouse],
    async reload() {
      // Goes by the stock that is there, not by the count: with 10 offered, a stock of 8 moves the
      // line by -2, and a stock still at 10 leaves its quantity alone.
      const stock = stockIn(form.warehouse, await stockByWarehouse(row.goodsId))
      options.onChange(afterAdjustment(row, form.warehouse, String(stock), offered))
    },
  })
  success('调整成功')
  options.onChange(afterAdjustment(row, form.warehouse, form.counted, offered))
}
