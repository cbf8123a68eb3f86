/** The list of the own shop's goods: what it is asked for, and what each shelf state allows. */
import type { MicroShopGoods } from '../records'

export const shelfStates = { neverOn: 0, on: 1, off: 2 }
export const ANY_SHELF_STATE = 99

export const shelfUrl = '/Api/PripheryStoreGoods/GetPeripheryStoreGooodsList'

export const shelfTabs = [
  { label: '全部', value: ANY_SHELF_STATE },
  { label: '上架', value: shelfStates.on },
  { label: '下架', value: shelfStates.off },
  { label: '同步未上架', value: shelfStates.neverOn },
]

const stateLabels = { [shelfStates.on]: '已上架', [shelfStates.off]: '已下架', [shelfStates.neverOn]: '同步未上架' }

export const shelfLabel = ({ isShelves }: MicroShopGoods) => stateLabels[isShelves ?? shelfStates.neverOn]

export const sortEntries = [
  { label: '销售排序', sortName: 'goodsSort' },
  { label: '商品库存', sortName: 'erpStockQuantity' },
]

export const firstQuery = {
  goodsName: '',
  goodsType: '',
  goodsCategoryCode: '',
  isShelves: ANY_SHELF_STATE,
  sortName: 'goodsSort',
  /** Each entry keeps its own direction: these run from large to small. */
  descending: [] as string[],
}

export type ShelfQuery = typeof firstQuery

/** A tap on an entry sorts by it, the other way round than it did last. */
export const sortChange = ({ descending }: ShelfQuery, sortName: string) => ({
  sortName,
  descending: descending.includes(sortName) ? descending.filter(name => name !== sortName) : [...descending, sortName],
})

export const shelfBody = ({ descending, ...query }: ShelfQuery, storeId?: string) => ({
  id: '',
  firstLetter: '',
  ...query,
  storeId,
  isSort: descending.includes(query.sortName),
  isExpand: true,
})

export type Operation = '添加' | '编辑' | '编辑并上架' | '下架' | '展示信息' | '分享微信' | '生成海报'

export function operationsOf({ isShelves }: Pick<MicroShopGoods, 'isShelves'>): Operation[] {
  if (!isShelves) return ['添加']
  if (isShelves === shelfStates.off) return ['编辑并上架', '展示信息']
  return isShelves === shelfStates.on ? ['编辑', '下架', '展示信息', '分享微信', '生成海报'] : ['编辑', '展示信息']
}
