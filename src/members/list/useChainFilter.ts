import { useBranchChoices } from '../../account/branches'
import { kept } from '../../core/keys'
import type { TextField } from '../../ui/Field'
import { type Filter, selectFilter } from '../../ui/filters'

/** The row of a filter panel in which a chain head chooses whose members it sees. */
export function useChainFilter<Query extends { brachStoreId: string }>(
  clears?: Partial<Query>,
): Filter<Query> | undefined {
  const storeId = kept.storeId.get()
  const options = useBranchChoices(
    { value: '', label: '全部' },
    ...(storeId ? [{ value: storeId, label: '总店' }] : []),
  )
  return options && selectFilter({ label: '选择分店：', field: 'brachStoreId' as TextField<Query>, options, clears })
}
