/*
 * Loads the warehouses and the clock for a purchase, and keeps the chosen warehouse and the time
 * as drafts of the current run. The page shows the returned fields and asks for the warehouse when
 * it books.
 */
import { useState } from 'react'
import { chooseWarehouse } from '../../cart/WarehouseBar'
import { confirm } from '../../core/tell'
import type { WarehouseRecord } from '../../stock/records'
import { getWarehousesInUse, warehouseLabel } from '../../stock/warehouses'
import { DocumentClock, DocumentTime } from '../../ui/forms/DocumentTime'
import { Field, PickButton } from '../../ui/forms/Field'
import { useDraft } from '../../ui/useDraft'
import { useLoading } from '../../ui/useLoading'
import { purchaseDrafts, purchaseFlow } from '../keys'

/** Where and when the goods of a purchase come in, and the two fields that say so. */
export function useArrival() {
  // Created once, so that all drawings share one clock.
  const [clock] = useState(() => new DocumentClock(purchaseDrafts.purchaseTime(purchaseFlow.run())))
  const [warehouses, setWarehouses] = useState<WarehouseRecord[]>([])
  const [chosenId, setChosenId] = useDraft(purchaseDrafts.purchaseWarehouse(purchaseFlow.run()), (left = '') => left)
  // Loading lasts until the warehouses and the clock are both done.
  const { phase, load } = useLoading(() => Promise.all([getWarehousesInUse().then(setWarehouses), clock.synchronize()]))
  // A remembered warehouse that is no longer listed gives way to the first one; an empty list
  // gives undefined.
  const warehouse: WarehouseRecord | undefined = warehouses.find(({ id }) => id === chosenId) ?? warehouses[0]

  async function chooseReceivingWarehouse() {
    if (!warehouse) return load()
    // Cancelling stores the current warehouse, so a mere default becomes the choice.
    setChosenId(((await chooseWarehouse(warehouses, warehouse)) ?? warehouse).id)
  }

  return {
    isLoading: phase === 'loading',
    clock,
    warehouse,
    /** Without a warehouse the stock would be booked nowhere. */
    async demandWarehouse() {
      // The reload is not awaited: undefined is still returned, this booking stops, and the clerk
      // submits again.
      if (!warehouse && (await confirm('没有可用的进货仓库，无法生成进货单', { ok: '重新加载' }))) load()
      return warehouse
    },
    fields: (
      <>
        <Field label="进货仓库：">
          <PickButton
            text={warehouse ? warehouseLabel(warehouse) : '没有仓库，点击重新加载'}
            disabled={phase === 'loading'}
            onClick={chooseReceivingWarehouse}
          />
        </Field>
        <Field label="开单时间：">
          <DocumentTime clock={clock} />
        </Field>
      </>
    ),
  }
}
