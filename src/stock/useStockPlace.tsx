import { useRef, useState } from 'react'
import { useBranchChoices } from '../account/branches'
import { FilterRow } from '../goods/list/GoodsFilterPanel'
import { Select } from '../ui/Field'
import type { WarehouseRecord } from './records'
import { getCKList, loadingCK } from './warehouses'

/** Where the stock of a list lies: in the own store or, for a chain head, in a branch; in all warehouses or in one. */
export function useStockPlace() {
  const branches = useBranchChoices({ value: '', label: '无' })
  const [warehouses, setWarehouses] = useState<WarehouseRecord[]>()
  const [branchId, setBranch] = useState('')
  const [wareHouseId, setWarehouse] = useState('')
  const newest = useRef('')

  async function load(branch: string) {
    newest.current = branch
    const loaded = await getCKList(branch)
    if (newest.current === branch) setWarehouses(loaded)
  }

  /** The warehouses of one store say nothing in another. */
  function chooseBranch(branch: string) {
    setBranch(branch)
    setWarehouse('')
    setWarehouses([])
    return load(branch)
  }

  return {
    branchId,
    wareHouseId,
    /** Asks for the warehouses unless that was done: a list begins with it. */
    ready: async () => warehouses || load(branchId),
    reset: () => (branchId ? chooseBranch('') : setWarehouse('')),
    /** The rows of the filter panel. */
    rows: (
      <>
        {branches && (
          <FilterRow label="选择分店">
            <Select aria-label="选择分店" value={branchId} options={branches} onChange={chooseBranch} />
          </FilterRow>
        )}
        <FilterRow label="选择仓库">
          <Select
            aria-label="选择仓库"
            value={wareHouseId}
            options={loadingCK(warehouses ?? [])}
            onChange={setWarehouse}
          />
        </FilterRow>
      </>
    ),
  }
}
