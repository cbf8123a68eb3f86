/*
 * Lists the stock of a warehouse for choosing a gift and hands the picked row on through the
 * session key `addZengPing`, which `GiftForm` reads as it mounts. Rows, search text and hits live
 * in one state value; a load, a typed or scanned text and a change of package each derive the next
 * state from the latest one. Searching happens in memory among the loaded rows.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { choosePackage } from '../../goods/choosePackage'
import { GoodsCard } from '../../goods/GoodsCard'
import { goodsKeys } from '../../goods/keys'
import type { StockLine } from '../../stock/records'
import { HeldList } from '../../ui/lists/HeldList'
import { Page } from '../../ui/Page'
import { useLoading } from '../../ui/useLoading'
import { cartKeys } from '../keys'
import { findRows, listedRows, type Offer, packageChosen, stockNaming } from '../offer'
import { PickerSearch } from '../PickerSearch'
import { type GiftRow, giftRows, isInStock } from './giftRows'
import './GiftGoods.css'

interface Props {
  /** What the stock is asked with, given the text of the search field. */
  body(text: string): object
  /** Only what is in stock can be picked. */
  fromStock: boolean
  /** A search without hits leaves the whole list. */
  listsAllOnMiss?: boolean
  /** What a scan is searched as; the code itself unless said here. */
  scannedText?(code: string, text: string): string
}

interface State extends Offer<GiftRow> {
  /**
   * Kept with the rows, so that a load that ends later can search its new rows for it.
   */
  text: string
}

/** The goods of a warehouse, one of which is handed to the `GiftForm`. */
export function GiftGoods({ body, fromStock, listsAllOnMiss, scannedText = code => code }: Props) {
  // Takes over the rows but never the old hits, which belong to another text or another load.
  function searched({ rows }: Offer<GiftRow>, text: string): State {
    const hits = findRows(rows, { text }, stockNaming)
    // `listedRows` falls back to the whole list only for undefined, so an empty array would show
    // nothing. With `listsAllOnMiss` a miss therefore becomes undefined, and the count above the
    // list covers all rows again.
    return { rows, text, hits: listsAllOnMiss && !hits?.length ? undefined : hits }
  }
  const [state, change] = useState<State>(() => ({ rows: [], text: goodsKeys.addGoodsMes.get()?.goodsName ?? '' }))
  const search = (text: string) => change(now => searched(now, text))
  const isOffered = (row: GiftRow) => !fromStock || isInStock(row)

  /** Loads the goods (SP) of the warehouse. */
  async function loadSplist() {
    const lines = await $list<StockLine>({
      url: '/Api/StoreBatch/GetBatchs',
      data: body(state.text),
      loading: true,
      showMsg: 'alert',
      lostMsg,
    })
    const rows = giftRows(lines)
    // Searches for `now.text` rather than the text the request was sent with: it may have been
    // changed while the answer was on its way.
    change(now => searched({ rows }, now.text))
  }
  const loading = useLoading(loadSplist)

  function pick(row: GiftRow) {
    // A sold-out card is only styled differently and still takes clicks, so they are stopped here.
    if (!isOffered(row)) return
    // Must be stored before going back, because the form reads the key once, for its initial
    // state.
    cartKeys.addZengPing.set(row)
    back()
  }

  async function pickGiftPackage(row: GiftRow) {
    const chosen = await choosePackage(row)
    // The dialog may stay open for long, so the choice is applied to the state as it is by then.
    if (chosen) change(now => packageChosen(now, row.id, chosen))
  }

  return (
    <Page
      title="选择赠品"
      head={
        <PickerSearch value={state.text} onChange={search} onScan={(code, text) => search(scannedText(code, text))} />
      }
    >
      {loading.phase === 'loaded' && <div className="gift-count soft">共{(state.hits ?? state.rows).length}个商品</div>}
      <HeldList rows={listedRows(state)} idOf={row => row.id} question={state.text} loading={loading}>
        {row => (
          <div className={isOffered(row) ? undefined : 'gift-sold-out'}>
            <GoodsCard
              goods={row}
              onClick={() => pick(row)}
              side={
                row.morePackages.length > 0 && (
                  <Button
                    size="small"
                    aria-label={`${row.goodsName}选择包装`}
                    onClick={event => {
                      // The button lies inside the clickable card; without this, choosing a
                      // package would also pick the row and leave the page.
                      event.stopPropagation()
                      pickGiftPackage(row)
                    }}
                  >
                    选择包装
                  </Button>
                )
              }
            >
              <div className="soft">{row.specifications || row.specPackage}</div>
              <div className="soft number">
                库存 {row.goodsQuantity}
                {row.packageUnit} · {toThousands(row.retailPrice)}元
              </div>
              <div className="soft clip">{row.manufacturerName}</div>
            </GoodsCard>
          </div>
        )}
      </HeldList>
    </Page>
  )
}
