/*
 * Shows the store's goods page by page with search, filters and a total count. `GoodsList`
 * supplies standard rows to `Catalogue`, while other pages pass `Catalogue` a row renderer of
 * their own. In guide mode a tour takes the place of the real list. Otherwise `ServedCatalogue`
 * keeps query and rows in one `useServerList` object, which it shares with the search head, the
 * paged list, the title's actions and each row.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { getShopInfo } from '../../account/branches'
import { afterPaint } from '../../core/navigation/visit'
import { lostMsg } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import type { Action } from '../../ui/choices/ActionButtons'
import type { Option } from '../../ui/choices/options'
import { uiKeys } from '../../ui/keys'
import { buttonsFilter, selectFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { RowActions } from '../../ui/lists/RowActions'
import { type ServerList, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useFilterLists } from '../classes'
import { GoodsCard } from '../GoodsCard'
import { GoodsListTour } from '../GoodsTour'
import type { GoodsListQuery, GoodsRecord } from '../records'
import { allGoods, type GoodsQuery } from './filters'
import { GoodsSearchHead } from './GoodsSearchHead'
import { goodsFilters } from './goodsFilters'

/** A goods of the list: its smallest level, with the higher ones in `children`. */
export interface GoodsRow extends GoodsRecord {
  goodsTypeName?: string
}

/**
 * `branch` and `isShelves` are texts because filter controls choose them; an empty text stands for
 * no restriction.
 */
type CatalogueQuery = GoodsQuery & { branch: string; isShelves: string }
export type CatalogueList = ServerList<GoodsRow, CatalogueQuery>

/**
 * The base for both the first query and a reset, each of which sets its own shelf state over it.
 */
const wholeCatalogue: CatalogueQuery = { ...allGoods, branch: '', isShelves: '' }

/** The part of the catalogue that a list shows. */
export interface CatalogueScope {
  /** What every request says; a tag only until the tags have come. */
  asks?: Pick<GoodsListQuery, 'isZeroPriceGoods' | 'goodsClassLabel'>
  /** The shelf state that "重 置" chooses. */
  isShelves: string
  /**
   * Passed on to `useServerList` unchanged; a scope has to choose, as there is no fallback for a
   * single field.
   */
  onEmptyLaterPage: 'clear' | 'keep'
}

/**
 * Used when a page gives no scope. Its reset shows goods in all shelf states, although the list
 * starts with those on the shelf.
 */
const everything: CatalogueScope = { isShelves: '', onEmptyLaterPage: 'clear' }

interface CatalogueProps {
  title: string
  scope?: CatalogueScope
  /** What the beginner's tour says. */
  tip: string
  onBack(): void
  /** Controls at the right of the title. */
  actions?(list: CatalogueList): ReactNode
  foot?: ReactNode
  /**
   * Receives the list along with the row, so that what a row does can act on the list as well.
   */
  children(row: GoodsRow, list: CatalogueList): ReactNode
}

/**
 * `children` is left out because `GoodsList` fills it with its own row.
 */
interface Props extends Omit<CatalogueProps, 'children'> {
  onOpen(row: GoodsRow): void
  /** What a row offers beside its detail. */
  rowActions(row: GoodsRow, list: CatalogueList): Action[]
}

/**
 * The values are texts, not booleans, so that the empty one can mean both states.
 */
const shelfStates = [
  { label: '全部', value: '' },
  { label: '上架', value: 'true' },
  { label: '下架', value: 'false' },
]

/** The store's catalogue with its search and filters; what a row does is up to the page. */
export const GoodsList = ({ onOpen, rowActions, ...page }: Props) => (
  <Catalogue {...page}>
    {(row, list) => <GoodsListRow row={row} onOpen={() => onOpen(row)} actions={rowActions(row, list)} />}
  </Catalogue>
)

/** The store's catalogue for a page that draws its own rows. */
export const Catalogue = ({ tip, ...page }: CatalogueProps) =>
  uiKeys.isGuide.get() ? <GoodsListTour title={page.title} tip={tip} /> : <ServedCatalogue {...page} />

/**
 * A component apart from `Catalogue`, so its hooks, and the requests they start, do not run while
 * the tour is up.
 */
function ServedCatalogue({ title, scope = everything, onBack, actions, foot, children }: Omit<CatalogueProps, 'tip'>) {
  const [branches, setBranches] = useState<Option[]>([])
  const lists = useFilterLists()

  // The list opens with goods on the shelf whatever the scope says; `scope.isShelves` counts only
  // from a reset on.
  const list = useServerList<GoodsRow, CatalogueQuery>(
    '/Api/Goods/List',
    { ...wholeCatalogue, isShelves: 'true' },
    {
      onEmptyLaterPage: scope.onEmptyLaterPage,
      lostMsg,
      alertsLoss: true,
      // Turns the chosen filters into the request. An empty branch is sent as null, and of the
      // detail type only its code. The order of the spreads matters: a tag from `scope.asks`
      // applies until the tags have loaded, then the chosen tag replaces it, even when that is
      // empty.
      body: ({
        goodsName,
        goodsType,
        detailType,
        tag,
        branch,
        isShelves,
      }): Omit<GoodsListQuery, 'pageIndex' | 'pageSize'> => ({
        goodsName,
        goodsCategoryCode: detailType?.value,
        goodsType,
        storeId: branch || null,
        isShelves,
        ...scope.asks,
        ...(lists.tags && { goodsClassLabel: tag }),
      }),
    },
  )
  // The goods filters are built from the draft and the loaded lists; branch and shelf state follow
  // them. The branch choice has no options until the branches arrive.
  const filters = [
    ...goodsFilters(list.draft, lists),
    selectFilter<CatalogueQuery>({
      label: '分店信息',
      noun: '分店',
      field: 'branch',
      placeholder: '-请选择分店信息-',
      options: branches,
    }),
    buttonsFilter<CatalogueQuery>({ label: '上下架', noun: '状态', field: 'isShelves', options: shelfStates }),
  ]

  useEffect(() => {
    // Branches are wanted only for a filter, so their request waits until the page has been
    // painted, and runs once per mount.
    afterPaint().then(() => getShopInfo({ showMsg: false }).then(setBranches))
  }, [])

  // The count is compared with undefined and not tested for truth, so an empty result still reads
  // 共0种商品, while nothing shows before a total is known.
  return (
    <Page
      title={title}
      onBack={onBack}
      actions={actions?.(list)}
      foot={foot}
      head={
        <GoodsSearchHead<CatalogueQuery>
          list={list}
          filters={filters}
          reset={{ ...wholeCatalogue, isShelves: scope.isShelves }}
        >
          {list.totalCount !== undefined && <span className="soft">共{list.totalCount}种商品</span>}
        </GoodsSearchHead>
      }
    >
      <PagedList list={list} idOf={row => row.id}>
        {row => children(row, list)}
      </PagedList>
    </Page>
  )
}

/**
 * Only state 1 counts as on the shelf; any other gets the 已下架 mark and loses the price colour
 * class. Seeds, recognised by the class name 种子, have no detail type line, and an empty type or
 * tag is drawn as "--".
 */
const GoodsListRow = ({ row, onOpen, actions }: { row: GoodsRow; onOpen(): void; actions: Action[] }) => (
  <GoodsCard goods={row} onClick={onOpen} side={<RowActions subject={row.goodsName} actions={actions} />}>
    <div className="soft">
      {row.state !== 1 && <span className="mark">已下架</span>}
      <span className={row.state === 1 ? 'price' : undefined}>￥{toThousands(row.retailPrice)}</span> {row.specPackage}
    </div>
    <div className="soft facts-line">
      <span>商品分类：{row.goodsTypeName}</span>
      {row.goodsTypeName !== '种子' && <span>商品类型：{row.goodsCategoryName || '--'}</span>}
      <span>分类标签：{row.goodsClassLabel || '--'}</span>
    </div>
  </GoodsCard>
)
