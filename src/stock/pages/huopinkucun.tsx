/*
 * Shows the store's stock as a paged list and lets a line be opened, moved to another warehouse or
 * counted. The answer's rows are grouped by package level, and only rows marked `show` reach the
 * screen, so switching packages edits rows already loaded. The query held by `list` steers the
 * rest: its warehouse is written into each row handed on, and its `brachStoreId` decides whether a
 * line offers actions. The detail screen gets its row through `stockKeys.hpkcSelectData`, not
 * through the address.
 */
import { Tag } from 'antd-mobile'
import type { ComponentProps } from 'react'
import { useCostRight } from '../../account/branches'
import { MenuTabs } from '../../account/MenuTabs'
import { checkMenuPermission } from '../../account/menu'
import { back, getUrlParam, open, reload } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { alert, lostMsg, success, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { useFilterLists } from '../../goods/classes'
import { goodsTitle } from '../../goods/goodsTitle'
import { GoodsSearchHead } from '../../goods/list/GoodsSearchHead'
import { goodsFilters } from '../../goods/list/goodsFilters'
import { groupPackages, swapShown } from '../../goods/packageRows'
import { TitleButton } from '../../ui/buttons'
import { PagedList } from '../../ui/lists/PagedList'
import { Page } from '../../ui/Page'
import { askWholeNumber } from '../counts/askWholeNumber'
import { refusedInList } from '../counts/counting'
import { takeStock } from '../counts/stocktaking'
import { stockKeys } from '../keys'
import { transferStoreHouse } from '../moves/transferDialog'
import type { StockListRow } from '../records'
import { type ListedStock, StockCard, stockTable } from '../StockCard'
import { allStock, type StockQuery, useStockList } from '../useStockList'

/** The store's stock: a line for each goods, over all warehouses or one. */
export default function StockList() {
  // Comes from the address, so the filters don't change it: it goes out with each query, and the
  // value '1' also shows the tag in the head.
  const earlyWarningState = getUrlParam('earlyWarningState')
  const lists = useFilterLists()
  // Found alone, a goods' value and stock would tell its purchase price.
  const showsValue = useCostRight()
  // Missing specifications become an empty text before grouping, so `groupPackages` gets a string
  // for each level.
  const { list, placeFilters } = useStockList<ListedStock, StockQuery, string | number | null>(
    '/Api/GoodsStock/StoreList',
    {
      pageSize: 99,
      lostMsg,
      body: ({ detailType, tag }) => ({
        goodsCategoryCode: detailType?.value,
        goodsClassLabel: tag,
        earlyWarningState,
      }),
      // A row's own id is unique in one answer only, and the list holds several.
      rowsOf: (levels: StockListRow[]) =>
        groupPackages(
          levels.map(row => ({ ...row, id: row.goodsId })),
          ({ id, specifications, packageLevel }) => ({ id, specifications: specifications ?? '', packageLevel }),
        ),
    },
  )

  // The warehouse of the current query replaces the row's own, so that detail, transfer and
  // counting work on the same warehouse as the figures in the list.
  const inView = (row: ListedStock) => ({ ...row, wareHouseId: list.query.wareHouseId })

  function openDetail(row: ListedStock) {
    // Must be stored before the screen opens, because the detail page takes its row from this key
    // when it first renders.
    stockKeys.hpkcSelectData.set(inView(row))
    open('huopinkucun_content', { branchStoreId: list.query.brachStoreId })
  }

  // Goods kept in one warehouse only are turned away before the dialog. The list is loaded again
  // only if the dialog reports a transfer; a falsy answer leaves the rows as they are.
  async function move(row: ListedStock) {
    if (!row.multipleWarehouse) return alert('当前只有一个仓库，不能转仓！')
    const goodsName = goodsTitle(row.goodsName, row.specifications)
    if (await transferStoreHouse({ ...inView(row), goodsName, unit: row.packageUnit })) list.reload()
  }

  async function countGoods(row: ListedStock) {
    // Only zero-price goods need this permission. Other goods go straight on to the count, whoever
    // the user is.
    if (row.isZeroPriceGoods && !checkMenuPermission('/branchManage')) return toast('分店没有操作盘点零差率商品权限')
    await takeStock(inView(row), {
      warehouseLabel: place => words`${place.wareHouseName} ${place.goodsQuantity}  ${row.packageUnit}`,
      refusal: refusedInList,
      onChange: list.reload,
    })
  }

  // Built once for both the table and the cards, so that a line behaves alike in either form. With
  // a branch store in the query the actions are empty, and the line can only be opened or switched
  // to another package.
  const lineOf = (row: ListedStock): ComponentProps<typeof StockCard> => ({
    row,
    onOpen: () => openDetail(row),
    onPackage: chosen => list.edit(rows => swapShown(rows, row.id, chosen)),
    actions: list.query.brachStoreId
      ? []
      : [
          { text: '转仓', run: () => move(row) },
          { text: '库存盘点', run: () => countGoods(row) },
        ],
  })

  // Sets one minimum stock for all goods of the store. The number is saved inside the dialog by
  // `save`; what comes back here only decides whether to report success.
  async function setMinimumForAll() {
    const minNumber = await askWholeNumber({
      title: '预警设置',
      subject: '全部商品',
      label: '最小库存',
      placeholder: '请输入最小库存',
      whenEmpty: '请输入最小库存',
      maxLength: 5,
      save: typed => $http({ url: `/Api/Goods/SetupGoodsMinNumber?minNumber=${typed}`, lostMsg }),
    })
    // Compared with undefined and not by truth, since 0 is a number too and must still lead to the
    // message and the reload.
    if (minNumber === undefined) return
    success('设置成功')
    reload()
  }

  // The total shows '--' until a count has arrived, and stays so for users without the cost right.
  // Once the count is there, a missing `dataExtend` is shown as 0.
  return (
    <Page
      title="库存表"
      onBack={() => {
        // Dropped before going back, or the goods name would stay stored after the user has left
        // the list.
        stockKeys.dbcbGoodsName.remove()
        back()
      }}
      actions={<TitleButton onClick={setMinimumForAll}>统一预警</TitleButton>}
      head={
        <GoodsSearchHead<StockQuery>
          list={list}
          filters={[...goodsFilters(list.draft, lists), ...placeFilters]}
          reset={allStock}
        >
          <span>
            库存总金额：
            <span className="price">
              {showsValue && list.totalCount !== undefined ? toThousands(list.dataExtend ?? 0) : '--'} 元
            </span>{' '}
            {earlyWarningState === '1' && (
              <Tag fill="outline" color="warning">
                仅库存不足
              </Tag>
            )}
          </span>
        </GoodsSearchHead>
      }
      foot={<MenuTabs of="R_ERP_1007" />}
    >
      <PagedList list={list} only={row => row.show} idOf={row => row.id} table={stockTable(lineOf)}>
        {row => <StockCard {...lineOf(row)} />}
      </PagedList>
    </Page>
  )
}
