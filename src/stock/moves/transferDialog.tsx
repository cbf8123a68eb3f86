/*
 * Moves stock of one goods between two warehouses through a dialog. The two exported functions
 * differ in labels, in which rows may be source or target, and in whether decimals are allowed;
 * the rest is shared. The dialog shows and checks against `rows`, which starts as the listed stock
 * and is brought up to date when a source is chosen or a transfer fails.
 */
import { orElse, unlessRefused } from '../../core/servers/server'
import { success } from '../../core/tell'
import { Field, Select } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { NumberInput } from '../../ui/forms/NumberInput'
import type { WarehouseStockRow } from '../records'
import { firstOf, postConvertScale, stockByWarehouse, stockNow, stockOptions } from '../warehouses'
import { checkTransfer } from './transfer'

interface Item {
  goodsId: string
  goodsName: string
  unit: string
  wareHouseId?: string
}

/** What the two transfers differ in. */
interface Kind {
  sourceLabel: string
  targetLabel: string
  isSource(row: WarehouseStockRow): boolean
  isTarget(row: WarehouseStockRow): boolean
  wholeOnly: boolean
}

/** Moves stock between any two warehouses. False when the dialog could not open. */
export const transferStoreHouse = (item: Item): Promise<boolean> =>
  transfer(item, {
    sourceLabel: '转出仓库：',
    targetLabel: '转入仓库：',
    // Both lists offer every warehouse, so the same one can be chosen twice; checkTransfer refuses
    // that.
    isSource: () => true,
    isTarget: () => true,
    wholeOnly: false,
  })

/** Brings stock from another warehouse into the one that a picker sells from. */
export const transferStoreHouseks = (item: Item & { wareHouseId: string }): Promise<boolean> =>
  transfer(item, {
    sourceLabel: '其他仓库：',
    targetLabel: '当前仓库：',
    // The two conditions exclude each other, so a warehouse is never on both sides.
    isSource: row => row.wareHouseId !== item.wareHouseId,
    isTarget: row => row.wareHouseId === item.wareHouseId,
    wholeOnly: true,
  })

async function transfer({ goodsId, goodsName, unit, ...item }: Item, kind: Kind): Promise<boolean> {
  const listed = await stockByWarehouse(goodsId).catch(orElse(undefined))
  if (!listed) return false
  let rows = listed
  // Functions, not lists, since `refresh` replaces `rows` and a list taken once would keep the old
  // stock.
  const sources = () => rows.filter(kind.isSource)
  const targets = () => rows.filter(kind.isTarget)

  /** Somebody may have sold from the warehouse meanwhile; without an answer the listed stock counts. */
  async function refresh(wareHouseId: string) {
    const goodsQuantity = await stockNow({ wareHouseId, goodsId })
    // Starts from `rows` as it is after the wait, so two refreshes that overlap keep each other's
    // figure.
    rows = rows.map(row => (row.wareHouseId === wareHouseId ? { ...row, goodsQuantity } : row))
  }

  // With no row to offer, the id is empty and finds no warehouse in the check, which then refuses
  // the transfer.
  const first = {
    source: firstOf(sources(), item)?.wareHouseId ?? '',
    target: targets()[0]?.wareHouseId ?? '',
    quantity: '',
  }
  const refusal = ({ source, target, quantity }: typeof first) =>
    checkTransfer(
      {
        source: sources().find(row => row.wareHouseId === source),
        target: targets().find(row => row.wareHouseId === target),
        quantity,
      },
      kind.wholeOnly,
    )
  await openForm({
    title: '转仓',
    fields: first,
    children: (fields, change) => (
      <>
        <Field label="商品名称：">{goodsName}</Field>
        <Field label={kind.sourceLabel} wide>
          <Select
            value={fields.source}
            options={stockOptions(sources(), unit)}
            onChange={source => {
              change({ source })
              // `rows` is not among the form's fields, so the empty change is there to have the
              // dialog draw the new stock.
              refresh(source).then(() => change({}))
            }}
          />
        </Field>
        <Field label={kind.targetLabel} wide>
          <Select
            value={fields.target}
            options={stockOptions(targets(), unit)}
            onChange={target => change({ target })}
          />
        </Field>
        <Field label="转仓数量：">
          <NumberInput
            decimals={3}
            signed
            placeholder="请输入转仓数量"
            value={fields.quantity}
            onChange={quantity => change({ quantity })}
          />
        </Field>
      </>
    ),
    checks: [[refusal, fields => refusal(fields)!]],
    async submit({ source, target, quantity }) {
      const request = {
        sourceGoodsId: goodsId,
        destiGoodsId: goodsId,
        sourceWareHouseId: source,
        destiWareHouseId: target,
        dealCount: Number(quantity),
      }
      try {
        if (await unlessRefused(postConvertScale(`${goodsName}转仓`, request))) success('转仓成功')
      } catch (failure) {
        // Brings the stock up to date before the failure goes on; should this fail too, that is
        // ignored, so that the first failure is the one passed on.
        await refresh(source).catch(orElse(undefined))
        throw failure
      }
    },
  })
  // Says that the dialog was opened, also when the clerk cancelled or no stock was moved.
  return true
}
