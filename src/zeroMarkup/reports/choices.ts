/** What the reports can be narrowed by. A list that fails is told, and stays empty. */
import { getStoreInfo } from '../../account/ownStore'
import { getAreaListByCode } from '../../core/regions/regions'
import { $list, orElse } from '../../core/servers/server'
import { words } from '../../core/values/words'
import type { Option } from '../../ui/choices/options'
import { daysRow } from '../../ui/lists/DateQuery'
import { selectFilter } from '../../ui/lists/filters'
import type { ReportGoods } from '../records'

export const reportDays = daysRow({ earliest: '2020-01-01' })

/**
 * Its empty value equals the unset value of a query field, so this option is the one selected
 * while nothing narrows the report.
 */
export const ALL: Option = { value: '', label: '全部' }

export const loadReportGoods = () =>
  $list<ReportGoods>({
    url: '/Api/Goods/AllGoodsNew',
    data: { brachStoreId: '', goodsName: '', isShelves: true, isZeroPriceGoods: true },
  }).catch(orElse([]))

/**
 * Each row becomes its own option, told apart by specification and unit. Two levels of one goods
 * thus have different ids but share a name, and through goodsNameOf either choice sends the same
 * request.
 */
export const goodsFilter = (goods: ReportGoods[]) =>
  selectFilter<{ goodsId: string }>({
    label: '商标名',
    field: 'goodsId',
    options: [
      ALL,
      ...goods.map(row => ({ value: row.id, label: words`${row.goodName} ${row.specPackageStr}/${row.maxUnit}` })),
    ],
  })

/** The server narrows by the name, so by all levels of a goods. */
export const goodsNameOf = (goods: ReportGoods[], goodsId: string) =>
  goods.find(({ id }) => id === goodsId)?.goodName ?? undefined

export async function loadBranches(): Promise<Option[]> {
  const url = '/Api/BranchStore/GetZeroPriceBranchStoreSelect'
  const branches = await $list<Record<'branchStoreId' | 'branchStoreName', string>>({ url }).catch(orElse([]))
  return branches.map(branch => ({ value: branch.branchStoreId, label: branch.branchStoreName }))
}

export async function loadTowns(): Promise<Option[]> {
  // The towns hang on the county of the own store. If the store's details cannot be loaded, or
  // hold no county code, the optional chain yields undefined and no request for towns is made.
  const county = (await getStoreInfo().catch(orElse(undefined)))?.countyCode
  const towns = county ? await getAreaListByCode(county, false).catch(orElse([])) : []
  // The region code becomes the value, since the report sends it as townRegionCode; the name is
  // just the label.
  return towns.map(town => ({ value: town.regionCode, label: town.regionName }))
}
