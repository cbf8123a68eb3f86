/*
 * Shows the stock of one distributor at a time, sets warning levels and starts deliveries of what
 * runs short. The distributors are loaded first, and `Inventory` is rendered only if there is at
 * least one, which `firstQuery` relies on. After that the `disId` of the query that was run, not
 * that of the draft in the filter panel, is the target of warnings and deliveries. A changed
 * warning level reaches the screen by reloading the list.
 */
import { useEffect, useState } from 'react'
import { kept } from '../../core/keys'
import { back, getUrlParam } from '../../core/navigation/address'
import { $http, $list, Lost, type RequestFailure } from '../../core/servers/server'
import { lostMsg, success, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { type FilterLists, GetGoodCategory } from '../../goods/classes'
import { goodsTitle } from '../../goods/goodsTitle'
import { allGoods, type GoodsQuery } from '../../goods/list/filters'
import { GoodsSearchHead } from '../../goods/list/GoodsSearchHead'
import { goodsFilters } from '../../goods/list/goodsFilters'
import { swapShown } from '../../goods/packageRows'
import { askWholeNumber } from '../../stock/counts/askWholeNumber'
import { stockKeys } from '../../stock/keys'
import type { Option } from '../../ui/choices/options'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { buttonsFilter, selectFilter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { MissingRecord } from '../../ui/MissingRecord'
import { MoreMenu } from '../../ui/MoreMenu'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { DistributorStockCard } from '../distributors/DistributorStockCard'
import { replenish } from '../distributors/replenish'
import { type StockRow, shortages, stockRows } from '../distributors/stock'

interface Query extends GoodsQuery {
  disId: string
  earlyWarningState: string
}

const SHORT = '1'
const warningStates = [
  { label: '全部', value: '' },
  { label: '库存充足', value: '2' },
  { label: '库存不足', value: SHORT },
]

/**
 * Shared by the page with and without distributors, so going back removes the kept goods name in
 * either case. If it stayed, it could fill the search of a later visit.
 */
const frame = {
  title: '分销商库存表',
  onBack() {
    stockKeys.dbcbGoodsName.remove()
    back()
  },
}

/** Those who let this store see their stock. A refusal says that there are none, a lost request says nothing. */
async function getDistributors() {
  const url = '/Api/GoodsStockSupplier/GetIsLookStoreList'
  const distributors = await $list<Option>({ url, showMsg: false }).catch((failure: RequestFailure) => {
    if (failure.answer) return []
    toast(lostMsg)
    // Thrown on, so that a lost request does not pass for an empty list, which would bring the
    // message below and the empty picture.
    throw failure
  })
  if (distributors.length === 0) toast('暂无下属分销商！')
  return distributors
}

export default function DistributorInventory() {
  const loaded = useAnswer(getDistributors)
  // An empty array is an answer too: its length of 0 leads on to the empty picture, while no
  // answer at all leads to `MissingRecord`.
  if (loaded.answer?.length) return <Inventory distributors={loaded.answer} />
  return <Page {...frame}>{loaded.answer ? <EmptyPicture /> : <MissingRecord loading={loaded} />}</Page>
}

function firstQuery(distributors: Option[]): Query {
  const disId = getUrlParam('disId')
  return {
    ...allGoods,
    goodsName: (getUrlParam('goodsName') && stockKeys.dbcbGoodsName.get()) || '',
    disId: (distributors.find(({ value }) => value === disId) ?? distributors[0]).value,
    earlyWarningState: disId ? SHORT : (getUrlParam('earlyWarningState') ?? ''),
  }
}

function Inventory({ distributors }: { distributors: Option[] }) {
  const [lists, setLists] = useState<FilterLists>({})
  // `void` keeps the promise from being returned to React, which expects a clean-up function or
  // nothing. The list does not wait for these goods types; they only complete the filters.
  useEffect(() => void GetGoodCategory().then(({ goodsType }) => setLists({ types: goodsType })), [])
  const list = useServerList<StockRow, Query>('/Api/GoodsStockSupplier/GetGoodsList', firstQuery(distributors), {
    pageSize: 99,
    lostMsg,
    rowsOf: stockRows,
    // The warning state is a text in the query: '1' is sent as 1, while '' gives 0 and therefore
    // `undefined`, so that 全部 sets no state.
    body: ({ disId, goodsName, goodsType, detailType, earlyWarningState }) => ({
      storeId: disId,
      mainStoreId: kept.cookieUserInfo.get()?.storeId,
      goodsName,
      goodsType,
      goodsCategoryCode: detailType?.value,
      earlyWarningState: Number(earlyWarningState) || undefined,
    }),
  })
  // The distributor whose goods are on screen, whoever is chosen in the panel meanwhile.
  const { disId } = list.query
  const [classFilter, detailTypeFilter] = goodsFilters(list.draft, lists)

  /** For one package, or without a row for all goods of the distributor. */
  async function setWarningStock(row?: StockRow) {
    // Without a row this is `undefined`, and spreading it into the data below adds nothing. A row
    // with no `goods_stock_supplierId` goes without an `id`.
    const goods = row && {
      goodsId: row.goodsId,
      id: row.goods_stock_supplierId ?? undefined,
      goodsName: row.goodsName,
      specifications: row.specifications,
    }
    const url = row ? '/Api/GoodsStockSupplier/Add' : '/Api/GoodsStockSupplier/AddAll'
    const data = { mainStoreId: kept.storeId.get(), branchStoreId: disId }
    // Tells a lost answer from a success, since `save` resolves in both cases. If 5 is entered and
    // stored, the success message appears; if the answer is lost, it does not, but the list is
    // reloaded all the same. A refusal is thrown on to the dialog.
    let isUnknown = false
    const number = await askWholeNumber({
      title: '预警设置',
      subject: row
        ? goodsTitle(row.goodsName, row.specifications)
        : words`${distributors.find(({ value }) => value === disId)?.label}的全部商品`,
      label: '预警库存：',
      placeholder: '请输入预警库存',
      whenEmpty: '请输入最小库存',
      maxLength: 5,
      // A lost answer closes the dialog too: only the list tells the id of the record that it may have left.
      save: number =>
        $http({ url, data: { ...data, number, ...goods }, lostMsg }).catch(failure => {
          if (!(failure instanceof Lost)) throw failure
          isUnknown = true
        }),
    })
    // Compared with `undefined` and not merely tested, so that a 0 would not count as a cancelled
    // dialog.
    if (number === undefined) return
    if (!isUnknown) success('设置成功')
    await list.reload()
  }

  // The menu hands `shortages` the rows that the list holds at the moment of the click, not
  // narrowed by `show`; a card hands over its own row alone. Choosing another package edits the
  // rows in place of a new request. The reset names no `disId`, so the distributor is not among
  // the values it clears.
  return (
    <Page
      {...frame}
      actions={
        <MoreMenu
          actions={[
            { text: '统一预警', onClick: () => setWarningStock() },
            { text: '分销配货', onClick: () => replenish(disId, shortages(list.state().rows)) },
          ]}
        />
      }
      head={
        <GoodsSearchHead<Query>
          list={list}
          placeholder="输入商品名称查找"
          reset={{ ...allGoods, earlyWarningState: '' }}
          filters={[
            selectFilter<Query>({ label: '选择分销商', field: 'disId', options: distributors }),
            classFilter,
            detailTypeFilter,
            buttonsFilter<Query>({ label: '库存预警', field: 'earlyWarningState', options: warningStates }),
          ]}
        />
      }
    >
      <PagedList list={list} only={row => row.show} idOf={row => row.id}>
        {row => (
          <DistributorStockCard
            row={row}
            onWarning={() => setWarningStock(row)}
            onReplenish={() => replenish(disId, shortages([row]))}
            onPackage={chosen => list.edit(rows => swapShown(rows, row.id, chosen))}
          />
        )}
      </PagedList>
    </Page>
  )
}
