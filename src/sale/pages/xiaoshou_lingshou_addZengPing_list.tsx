import { Button } from 'antd-mobile'
import { DownOutline, ScanningOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { listedRows, packageChosen } from '../../cart/offer'
import { back, getUrlParam } from '../../core/address'
import { scan, useHostCallback } from '../../core/host'
import { toThousands } from '../../core/money'
import { $http } from '../../core/server'
import { choosePackage } from '../../goods/choosePackage'
import { GoodsCard } from '../../goods/GoodsCard'
import { goodsKeys } from '../../goods/keys'
import type { StockLine } from '../../stock/records'
import { HeldList } from '../../ui/HeldList'
import { uiKeys } from '../../ui/keys'
import { Page } from '../../ui/Page'
import { SearchLine } from '../../ui/SearchLine'
import { useLoading } from '../../ui/useLoading'
import { GiftGoodsTour } from '../checkout/RetailTour'
import { saleKeys } from '../keys'
import { loaded, newPicker, searched } from '../picker/picker'
import { buildRows } from '../picker/pickerRows'
import type { PickerRow } from '../records'

export default () => (uiKeys.isGuide.get() ? <GiftGoodsTour /> : <GiftGoods />)

/** The goods of a warehouse, one of which is given away. */
function GiftGoods() {
  const [state, change] = useState(() => searched(newPicker([]), goodsKeys.addGoodsMes.get()?.goodsName ?? ''))
  const visible = listedRows(state)
  // A purchase brings its gifts along; a sale takes them from the stock.
  const isOffered = (row: PickerRow) => row.goodsQuantity > 0 || getUrlParam('purchase') !== null

  /** Loads the goods (SP) of the warehouse. */
  async function loadSplist() {
    const data = { wareHouseId: getUrlParam('wareHouseId'), key: '' }
    const answer = await $http<StockLine[] | null>({ url: '/Api/StoreBatch/GetBatchs', data, loading: true })
    change(now => loaded(now, inStockFirst(buildRows(answer.data ?? [], []))))
  }
  const loading = useLoading(loadSplist)

  function pick(row: PickerRow) {
    if (!isOffered(row)) return
    saleKeys.addZengPing.set(row)
    back()
  }

  async function pickGiftPackage(row: PickerRow) {
    const chosen = await choosePackage(row.morePackages, row.id)
    if (chosen) change(now => packageChosen(now, row.id, chosen))
  }

  useHostCallback('getcode', code => {
    const found = searched(state, code)
    change(found)
    if (found.hits?.length === 1) pick(found.hits[0])
  })

  return (
    <Page
      title="选择赠品"
      head={
        <SearchLine
          placeholder="输入货品名称/条形码查找"
          value={state.text}
          onChange={text => change(now => searched(now, text))}
        >
          <button type="button" className="icon-button" aria-label="扫码" onClick={scan}>
            <ScanningOutline />
          </button>
        </SearchLine>
      }
    >
      <HeldList rows={visible} idOf={row => row.id} question={state.text} loading={loading}>
        {row => (
          <div style={{ opacity: isOffered(row) ? 1 : 0.5 }}>
            <GoodsCard
              goods={row}
              onClick={() => pick(row)}
              side={
                row.morePackages.length > 0 && (
                  <Button
                    size="small"
                    aria-label={`${row.goodsName}选择包装`}
                    onClick={event => {
                      event.stopPropagation()
                      pickGiftPackage(row)
                    }}
                  >
                    {row.packageUnit} <DownOutline />
                  </Button>
                )
              }
            >
              <div className="soft">{row.specifications}</div>
              <div className="soft number">
                库存 {row.goodsQuantity}
                {row.packageUnit} · {toThousands(row.retailPrice)}元
              </div>
              {row.manufacturerName && <div className="soft clip">{row.manufacturerName}</div>}
            </GoodsCard>
          </div>
        )}
      </HeldList>
    </Page>
  )
}

const inStockFirst = (rows: PickerRow[]) => [
  ...rows.filter(row => row.goodsQuantity > 0),
  ...rows.filter(row => !(row.goodsQuantity > 0)),
]
