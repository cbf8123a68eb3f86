import { $http } from '../../core/servers/server'
import type { Option } from '../../ui/choices/options'
import { CUSTOM_CROP } from '../form/goodsFields'

/** The crops that a goods may be for, after the entry for a name of one's own. */
export async function cropOptions(): Promise<Option[]> {
  const { data } = await $http<{ id: string | number; nameCn: string }[] | null>({
    url: '/api/Formula/GetCropByName',
    data: { pageIndex: 1, pageSize: 50 },
    showMsg: false,
  })
  const crops = (data ?? []).map(crop => ({ label: crop.nameCn, value: String(crop.id) }))
  return [{ label: '自定义作物名称', value: CUSTOM_CROP }, ...crops]
}
