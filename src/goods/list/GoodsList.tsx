import { type ReactNode, useEffect, useState } from 'react'
import { getShopInfo } from '../../account/branches'
import { toThousands } from '../../core/money'
import { $http } from '../../core/server'
import { ChoiceButtons } from '../../ui/ChoiceButtons'
import { Select } from '../../ui/Field'
import { uiKeys } from '../../ui/keys'
import type { Option } from '../../ui/options'
import { Page } from '../../ui/Page'
import { PagedList } from '../../ui/PagedList'
import { type PagedListModel, usePagedList } from '../../ui/usePagedList'
import { useFilterLists } from '../classes'
import { GoodsListTour } from '../GoodsTour'
import type { GoodsListQuery, GoodsRecord } from '../records'
import { GoodsActionCard, type RowAction } from './GoodsActionCard'
import { FilterRow } from './GoodsFilterPanel'
import { useGoodsSearch } from './useGoodsSearch'
import './GoodsList.css'

/** A goods of the list: its smallest level, with the higher ones in `children`. */
export interface GoodsRow extends GoodsRecord {
  goodsTypeName?: string
}

interface Props {
  title: string
  /** What the beginner's tour says. */
  tip: string
  onBack(): void
  /** Controls at the right of the title. */
  actions?(list: PagedListModel<GoodsRow>): ReactNode
  foot?: ReactNode
  onOpen(row: GoodsRow): void
  /** Buttons behind a row, shown by a swipe or by its own button. */
  rowActions(row: GoodsRow, list: PagedListModel<GoodsRow>): RowAction[]
}

const shelfStates = [
  { label: '全部', value: '' },
  { label: '上架', value: 'true' },
  { label: '下架', value: 'false' },
]

/** The store's catalogue with its search and filters; what a row does is up to the page. */
export const GoodsList = ({ tip, ...page }: Props) =>
  uiKeys.isGuide.get() ? <GoodsListTour title={page.title} tip={tip} /> : <Catalogue {...page} />

function Catalogue({ title, onBack, actions, foot, onOpen, rowActions }: Omit<Props, 'tip'>) {
  const [isShelves, setShelves] = useState('true')
  const [branch, setBranch] = useState('')
  const [branches, setBranches] = useState<Option[]>([])
  const lists = useFilterLists()

  const { asked, head, panel } = useGoodsSearch({
    lists,
    query: (goodsName, { goodsType, detailType, tag }) => ({
      goodsName,
      goodsCategoryCode: detailType?.value,
      goodsType,
      storeId: branch || null,
      isShelves,
      goodsClassLabel: lists.tags && tag,
    }),
    load: () => list.reload(),
    onReset() {
      setShelves('')
      setBranch('')
    },
  })

  const list = usePagedList<GoodsRow>({
    onEmptyLaterPage: 'clear',
    async fetchPage(pageIndex, pageSize) {
      const data: GoodsListQuery = { ...asked.current, pageIndex, pageSize }
      const answer = await $http<GoodsRow[] | null>({ url: '/Api/Goods/List', data, loading: true })
      return { rows: answer.data ?? [], totalCount: answer.totalCount ?? 0 }
    },
  })

  useEffect(() => {
    getShopInfo({ showMsg: false }).then(setBranches)
  }, [])

  return (
    <Page
      title={title}
      onBack={onBack}
      actions={actions?.(list)}
      foot={foot}
      head={head(<span className="soft">共{list.state().totalCount}种商品</span>)}
    >
      <PagedList list={list} idOf={row => row.id}>
        {row => <GoodsListRow row={row} onOpen={() => onOpen(row)} actions={rowActions(row, list)} />}
      </PagedList>
      {panel(
        <>
          <FilterRow label="分店信息">
            <Select
              aria-label="分店信息"
              placeholder="-请选择分店信息-"
              options={branches}
              value={branch}
              onChange={setBranch}
            />
          </FilterRow>
          <FilterRow label="上下架" wide>
            <ChoiceButtons options={shelfStates} value={isShelves} onChange={setShelves} />
          </FilterRow>
        </>,
      )}
    </Page>
  )
}

const GoodsListRow = ({ row, onOpen, actions }: { row: GoodsRow; onOpen(): void; actions: RowAction[] }) => (
  <GoodsActionCard goods={row} onClick={onOpen} actions={actions}>
    <div className="soft">
      {row.state !== 1 && <span className="mark">已下架</span>}
      <span className={row.state === 1 ? 'price' : undefined}>￥{toThousands(row.retailPrice)}</span> {row.specPackage}
    </div>
    <div className="soft goods-list-classes">
      <span>商品分类：{row.goodsTypeName}</span>
      {row.goodsTypeName !== '种子' && <span>商品类型：{row.goodsCategoryName || '--'}</span>}
      <span>分类标签：{row.goodsClassLabel || '--'}</span>
    </div>
  </GoodsActionCard>
)
