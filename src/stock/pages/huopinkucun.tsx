import { Button, Tag } from 'antd-mobile'
import { useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { checkMenuPermission } from '../../account/menu'
import { back, getUrlParam, open, reload } from '../../core/address'
import { toThousands } from '../../core/money'
import { $http } from '../../core/server'
import { alert, lostMsg, success, toast } from '../../core/tell'
import { wait } from '../../core/visit'
import { useFilterLists } from '../../goods/classes'
import { groupPackages, shownRows, swapShown } from '../../goods/packageRows'
import { Page } from '../../ui/Page'
import { PagedList } from '../../ui/PagedList'
import { usePagedList } from '../../ui/usePagedList'
import { askWholeNumber } from '../askWholeNumber'
import { checkCountOnList } from '../counting'
import { stockKeys } from '../keys'
import type { StockListRow } from '../records'
import { type ListedStock, StockCard } from '../StockCard'
import { takeStock } from '../stocktaking'
import { transferStoreHouse } from '../transferDialog'
import { useStockSearch } from '../useStockSearch'

/** The store's stock: a line for each goods, over all warehouses or one. */
export default function StockList() {
  const earlyWarningState = getUrlParam('earlyWarningState')
  const [value, setValue] = useState<string | number>(0)
  const { asked, place, head, panel } = useStockSearch(() => list.reload(), useFilterLists())

  const list = usePagedList<ListedStock>({
    pageSize: 99,
    async fetchPage(pageIndex, pageSize) {
      await place.ready()
      const query = asked.current
      const answer = await $http<StockListRow[] | null, string | number>({
        url: '/Api/GoodsStock/StoreList',
        data: { ...query, earlyWarningState, pageIndex, pageSize },
        loading: true,
      })
      // The value belongs to the lines on screen; the list drops late ones by itself.
      if (query === asked.current) setValue(answer.dataExtend)
      const rows = groupPackages(answer.data ?? [], ({ id, specifications = '', packageLevel }) => ({
        id,
        specifications,
        packageLevel,
      }))
      return { rows, totalCount: answer.totalCount ?? 0 }
    },
  })
  const shown = { ...list, state: () => ({ ...list.state(), rows: shownRows(list.state().rows) }) }

  function openDetail(row: ListedStock) {
    stockKeys.hpkcSelectData.set(row)
    open('huopinkucun_content', { branchStoreId: asked.current.brachStoreId })
  }

  async function move(row: ListedStock) {
    if (!row.multipleWarehouse) return alert('当前只有一个仓库，不能转仓！')
    if (await transferStoreHouse({ ...row, unit: row.packageUnit })) list.reload()
  }

  async function countGoods(row: ListedStock) {
    if (row.isZeroPriceGoods && !checkMenuPermission('/branchManage')) return toast('分店没有操作盘点零差率商品权限')
    await takeStock(row, {
      check: checkCountOnList,
      warehouseLabel: place => `${place.wareHouseName} ${place.goodsQuantity}  ${row.packageUnit}`,
      namesGoods: true,
      onChange: list.reload,
    })
  }

  async function setMinimumForAll() {
    const minNumber = await askWholeNumber({
      title: '预警设置',
      label: '最小库存',
      placeholder: '请输入最小库存',
      whenEmpty: '请输入最小库存',
      maxLength: 5,
    })
    if (minNumber === undefined) return
    const url = `/Api/Goods/SetupGoodsMinNumber?minNumber=${minNumber}`
    await $http({ url, loading: 'covered', lostMsg })
    success('设置成功')
    await wait(1000)
    reload()
  }

  return (
    <Page
      title="库存表"
      onBack={() => {
        stockKeys.dbcbGoodsName.remove()
        back()
      }}
      actions={
        <Button fill="none" color="primary" onClick={setMinimumForAll}>
          统一预警
        </Button>
      }
      head={head(
        <span>
          库存总金额：<span className="price">{toThousands(value)} 元</span>{' '}
          {earlyWarningState === '1' && <Tag color="warning">仅库存不足</Tag>}
        </span>,
      )}
      foot={<MenuTabs of="R_ERP_1007" />}
    >
      <PagedList list={shown} idOf={row => row.id}>
        {row => (
          <StockCard
            row={row}
            onOpen={() => openDetail(row)}
            onPackage={chosen => list.edit(rows => swapShown(rows, row.id, chosen))}
            actions={
              asked.current.brachStoreId
                ? []
                : [
                    { text: '转仓', color: 'primary', onClick: () => move(row) },
                    { text: '库存盘点', color: 'warning', onClick: () => countGoods(row) },
                  ]
            }
          />
        )}
      </PagedList>
      {panel}
    </Page>
  )
}
