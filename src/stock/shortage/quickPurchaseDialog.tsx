/*
 * Runs the purchase dialog for goods that ran short, from loading stock and suppliers to booking
 * the order. While the clerk types, the form shows the subtotal, and the same check that refuses
 * bad input guards the submit step. On submit the current selling prices are fetched first, then
 * the server's time, and only then is the order built and booked.
 */
import { book } from '../../core/servers/book'
import { GivenUp, orElse, unlessRefused } from '../../core/servers/server'
import { getSystemTime } from '../../core/servers/serverCalls'
import { loading, success, toast } from '../../core/tell'
import { ToMoney } from '../../core/values/money'
import { toldApart } from '../../ui/choices/options'
import { Field, Select } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import { currentPrices } from '../buying/salePrices'
import { loadGysList } from '../buying/suppliers'
import type { StockLine } from '../records'
import { stockByWarehouse, stockOptions } from '../warehouses'
import { amountFor, checkPurchase, quickPurchase } from './quickPurchase'

/**
 * Buys a quantity of the first stock line from a supplier, into the warehouse where it lies. False
 * when the dialog could not open.
 */
export async function Replenishonrstock(
  item: { goodsId: string; goodsName: string; unit: string },
  [line]: StockLine[],
): Promise<boolean> {
  const [rows, suppliers] = await Promise.all([stockByWarehouse(item.goodsId).catch(orElse(undefined)), loadGysList()])
  if (!rows) return false
  // Narrowed to the warehouse of the stock line, because the order books the goods in there; the
  // dialog shows it as text and offers no choice.
  const warehouse = rows.filter(row => row.wareHouseId === line.wareHouseId)
  const nameOf = toldApart(suppliers, ({ supplierName, phone }) => [supplierName, phone])
  // Gives undefined for an id that is not in the list, which `checkPurchase` turns into a refusal;
  // that is why `submit` may rely on finding a supplier.
  const supplierOf = (id: string) => suppliers.find(supplier => supplier.id === id)
  const refusal = (fields: { supplier: string; quantity: string }) =>
    checkPurchase(line, supplierOf(fields.supplier), fields.quantity)
  await openForm({
    title: '进货',
    fields: { supplier: suppliers[0]?.id ?? '', quantity: '' },
    children: (fields, change) => (
      <>
        <Field label="商品名称：">{item.goodsName}</Field>
        <Field label="选择仓库：">{stockOptions(warehouse, item.unit)[0]?.label}</Field>
        <Field label="选择供应商：">
          <Select
            value={fields.supplier}
            options={suppliers.map(supplier => ({ value: supplier.id, label: nameOf(supplier) }))}
            onChange={supplier => change({ supplier })}
          />
        </Field>
        <Field label="进货价：">
          {line.costPrice} 元/{item.unit}
        </Field>
        <Field label="进货数量：">
          <NumberInput
            signed
            placeholder="请输入进货数量"
            value={fields.quantity}
            onChange={quantity => change({ quantity })}
          />
        </Field>
        <Field label="小计：">
          <span className="price">{ToMoney(amountFor(line, fields.quantity))}</span> 元
        </Field>
      </>
    ),
    checks: [[refusal, fields => refusal(fields)!]],
    async submit(fields) {
      const supplier = supplierOf(fields.supplier)!
      // The order line carries selling prices beside the cost price, so they are read afresh here
      // instead of being taken from the picker's line, which may be older.
      const prices = (await loading(currentPrices([line]), { covered: true })).get(line.id)
      if (!prices) {
        toast('价格获取出现异常')
        // Thrown before anything is booked, so without prices no order goes out.
        throw new GivenUp()
      }
      const data = quickPurchase(line, prices, supplier, fields.quantity, await getSystemTime())
      const purchase = book<boolean | null>({
        name: `${item.goodsName}进货`,
        url: '/Api/OrderPurchase/Add',
        data,
        about: supplier.id,
        row: item.goodsId,
        partner: supplier.supplierName,
        goods: [{ id: data.orderPurchaseGoods[0].goodsId, name: item.goodsName, count: fields.quantity }],
        sum: data.payAmount,
      })
      // No answer here means that neither message below is shown; an answer whose `data` is false
      // or null counts as not done.
      const answer = await unlessRefused(purchase)
      if (answer?.data) success('进货成功')
      else if (answer) toast('进货失败，请稍后重试')
    },
  })
  // Also true when the clerk closed the dialog without buying: the caller reads it as "dealt" and
  // has the picker look at the stock again.
  return true
}
