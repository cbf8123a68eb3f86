import { kept } from '../../core/keys'
import type { Option } from '../../ui/choices/options'
import type { TextField } from '../../ui/forms/Field'
import { type Filter, selectFilter } from '../../ui/lists/filters'

/** The row of a filter panel in which a store chooses whose members it sees. */
export function chainFilter<Query extends { brachStoreId: string }>(
  branches: Option[],
  clears?: Partial<Query>,
): Filter<Query> {
  const storeId = kept.storeId.get()
  const options = [{ value: '', label: '全部' }, ...(storeId ? [{ value: storeId, label: '总店' }] : []), ...branches]
  return selectFilter({ label: '选择分店：', field: 'brachStoreId' as TextField<Query>, options, clears })
}
