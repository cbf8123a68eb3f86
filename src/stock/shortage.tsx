/** The ways out when a goods runs short: stock from another warehouse, a quick purchase, or packing. */
import { Dialog, Input } from 'antd-mobile'
import { $http } from '../core/server'
import { getSystemTime } from '../core/serverCalls'
import { success, toast } from '../core/tell'
import { wait } from '../core/visit'
import { Field, Select } from '../ui/Field'
import { openForm } from '../ui/formDialog'
import type { StockLine, WarehouseStockRow } from './records'
import { checkPurchase, checkTransfer, quickPurchase, type SupplierBalance } from './transfer'
import { postConvertScale, stockByWarehouse } from './warehouses'

/** The goods package that ran short, and the warehouse that the picker sells from. */
export interface ShortageItem {
  goodsId: string
  goodsName: string
  wareHouseId: string
  /** Package unit, shown behind each stock. */
  unit: string
  /** How many other package levels still have free stock. */
  canPack: number
  /** Such goods are not bought from here. */
  isZeroPriceGoods?: boolean
}

/**
 * "dealt": a transfer or a purchase has ended, done or not, so look at the stock again. "pack": the
 * clerk wants the picker's own packing dialog. "none": nothing was touched.
 */
export type ShortageOutcome = 'dealt' | 'pack' | 'none'

/** Offers the ways out of a shortage and goes the chosen one. `goods` are the picker's stock lines of the goods. */
export async function chooseTransferStoreHouse(item: ShortageItem, goods: StockLine[]): Promise<ShortageOutcome> {
  const choice = await chooseWayOut(item)
  if (choice === 'pack') return 'pack'
  if (choice === 'transfer') return (await transferStoreHouseks(item)) ? 'dealt' : 'none'
  if (choice === 'purchase') return (await Replenishonrstock(item, goods)) ? 'dealt' : 'none'
  return 'none'
}

const chooseWayOut = ({ goodsName, canPack, isZeroPriceGoods }: ShortageItem): Promise<string | number> =>
  new Promise(resolve => {
    Dialog.show({
      title: '库存不足',
      content: `${goodsName}商品库存不足，请选择操作。`,
      closeOnAction: true,
      onAction: action => resolve(action.key),
      actions: [
        [
          { key: 'cancel', text: '取消' },
          { key: 'transfer', text: '转仓' },
          ...(isZeroPriceGoods ? [] : [{ key: 'purchase', text: '进货' }]),
          ...(canPack ? [{ key: 'pack', text: '打/拆包' }] : []),
        ],
      ],
    })
  })

type TransferItem = Pick<ShortageItem, 'goodsId' | 'goodsName' | 'unit'>

/** Moves stock between any two warehouses. False when the dialog could not open. */
export const transferStoreHouse = (item: TransferItem): Promise<boolean> =>
  transfer(item, {
    sourceLabel: '转出仓库：',
    targetLabel: '转入仓库：',
    isSource: () => true,
    isTarget: () => true,
    wholeOnly: false,
    pause: 0,
  })

/** Brings stock from another warehouse into the one that the picker sells from. */
export const transferStoreHouseks = (item: TransferItem & Pick<ShortageItem, 'wareHouseId'>): Promise<boolean> =>
  transfer(item, {
    sourceLabel: '其他仓库：',
    targetLabel: '当前仓库：',
    isSource: row => row.wareHouseId !== item.wareHouseId,
    isTarget: row => row.wareHouseId === item.wareHouseId,
    wholeOnly: true,
    pause: 1000,
  })

interface TransferKind {
  sourceLabel: string
  targetLabel: string
  isSource(row: WarehouseStockRow): boolean
  isTarget(row: WarehouseStockRow): boolean
  wholeOnly: boolean
  /** Leaves the clerk time to read the outcome before the picker loads again. */
  pause: number
}

async function transfer({ goodsId, goodsName, unit }: TransferItem, kind: TransferKind): Promise<boolean> {
  const rows = await stockByWarehouse(goodsId).catch(() => undefined)
  if (!rows) return false
  const sources = rows.filter(kind.isSource)
  const targets = rows.filter(kind.isTarget)
  const form = await openForm({
    title: '转仓',
    fields: { source: sources[0]?.wareHouseId ?? '', target: targets[0]?.wareHouseId ?? '', quantity: '' },
    children: (fields, change) => (
      <>
        <Field label="商品名称：">{goodsName}</Field>
        <Field label={kind.sourceLabel}>
          <Select
            value={fields.source}
            options={stockOptions(sources, unit)}
            onChange={async source => {
              change({ source })
              await refreshStock(sources.find(row => row.wareHouseId === source)!, goodsId)
              change({})
            }}
          />
        </Field>
        <Field label={kind.targetLabel}>
          <Select value={fields.target} options={stockOptions(targets, unit)} onChange={target => change({ target })} />
        </Field>
        <Field label="转仓数量：">
          <Input
            inputMode="decimal"
            placeholder="请输入转仓数量"
            value={fields.quantity}
            onChange={quantity => change({ quantity })}
          />
        </Field>
      </>
    ),
  })
  if (!form) return true
  const source = sources.find(row => row.wareHouseId === form.source)
  const target = targets.find(row => row.wareHouseId === form.target)
  const refusal = checkTransfer({ source, target, quantity: form.quantity }, kind.wholeOnly)
  if (refusal) toast(refusal)
  else {
    const request = {
      sourceGoodsId: goodsId,
      destiGoodsId: goodsId,
      sourceWareHouseId: form.source,
      destiWareHouseId: form.target,
      dealCount: Number(form.quantity),
    }
    await tellOutcome(postConvertScale(request), '转仓成功', '转仓失败，请稍后重试')
  }
  await wait(kind.pause)
  return true
}

const stockOptions = (rows: WarehouseStockRow[], unit: string) =>
  rows.map(row => ({ value: row.wareHouseId, label: `${row.wareHouseName} 库存：${row.goodsQuantity}${unit}` }))

/** Somebody may have sold from the warehouse meanwhile; without an answer the listed stock counts. */
async function refreshStock(row: WarehouseStockRow, goodsId: string) {
  const url = '/Api/StoreBatch/GetStockByWareHouseAndGoodsId'
  const data = { wareHouseId: row.wareHouseId, goodsId }
  const answer = await $http<number>({ url, data, showMsg: false }).catch(() => undefined)
  if (answer) row.goodsQuantity = answer.data
}

/** Buys a quantity of the first stock line from a supplier, into the warehouse where it lies. */
export async function Replenishonrstock(item: TransferItem, [line]: StockLine[]): Promise<boolean> {
  const [rows, suppliers] = await Promise.all([
    stockByWarehouse(item.goodsId).catch(() => undefined),
    loadGysList().catch(() => []),
  ])
  if (!rows) return false
  const warehouse = rows.filter(row => row.wareHouseId === line.wareHouseId)
  const form = await openForm({
    title: '进货',
    fields: { supplier: suppliers[0]?.id ?? '', quantity: '' },
    children: (fields, change) => (
      <>
        <Field label="商品名称：">{item.goodsName}</Field>
        <Field label="选择仓库：">{stockOptions(warehouse, item.unit)[0]?.label}</Field>
        <Field label="选择供应商：">
          <Select
            value={fields.supplier}
            options={suppliers.map(({ id, supplierName }) => ({ value: id, label: supplierName }))}
            onChange={supplier => change({ supplier })}
          />
        </Field>
        <Field label="进货价：">{line.costPrice}</Field>
        <Field label="进货数量：">
          <Input
            inputMode="numeric"
            placeholder="请输入进货数量"
            value={fields.quantity}
            onChange={quantity => change({ quantity })}
          />
        </Field>
      </>
    ),
  })
  if (!form) return true
  const supplier = suppliers.find(({ id }) => id === form.supplier)
  const refusal = checkPurchase(supplier, form.quantity)
  if (refusal) toast(refusal)
  else {
    const data = quickPurchase(line, supplier!, form.quantity, await getSystemTime())
    const purchase = $http<boolean | null>({
      url: '/Api/OrderPurchase/Add',
      data,
      loading: 'covered',
      lostMsg: '数据提交失败，请稍后重试',
    })
    await tellOutcome(purchase, '进货成功', '进货失败，请稍后重试')
  }
  await wait(1000)
  return true
}

/** The suppliers that a quick purchase may choose from. */
async function loadGysList(): Promise<SupplierBalance[]> {
  const url = '/Api/Supplier/GetAllSupplierNameWithBalanceList'
  return (await $http<SupplierBalance[] | null>({ url })).data ?? []
}

/** A refusal and a lost request have told their reason; an answer may also say that nothing was done. */
async function tellOutcome(request: Promise<{ data: boolean | null; msg: string }>, done: string, notDone: string) {
  const answer = await request.catch(() => undefined)
  if (answer) answer.data ? success(done) : toast(notDone)
}
