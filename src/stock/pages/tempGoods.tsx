/*
 * Lists goods with batches near or past their end and lets the user change how many days ahead to
 * look. The days come from what was typed, else from the store's setting, which is loaded when the
 * first query needs it and then kept in `storeDays`. The title button saves a new setting for the
 * store, while the field in the head changes only the query. A tapped goods is handed to the batch
 * screen through `stockKeys.tempGoodsDetailList`.
 */
import { useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { open, reload } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { GoodsCard } from '../../goods/GoodsCard'
import { GoodsSearchHead } from '../../goods/list/GoodsSearchHead'
import { classFilter } from '../../goods/list/goodsFilters'
import { TitleButton } from '../../ui/buttons'
import { PagedList } from '../../ui/lists/PagedList'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { askWholeNumber } from '../counts/askWholeNumber'
import { firstToEnd } from '../expiry/expiry'
import { LastDay } from '../expiry/LastDay'
import { stockKeys } from '../keys'
import type { NearExpiryRow } from '../records'
import { allStock, type StockQuery, useStockList } from '../useStockList'
import './tempGoods.css'
import { whole } from '../../core/input/typedNumber'
import { NumberInput } from '../../ui/forms/NumberInput'

/** Days that are typed over the store's setting count for this visit alone. */
type ExpiryQuery = StockQuery & { days?: string }

/** Goods with batches whose shelf life ends within the reminder days, or has ended. */
export default function NearExpiry() {
  // Undefined means not loaded yet, which differs from a loaded setting of 0.
  const [storeDays, setStoreDays] = useState<number>()
  const { submit } = useSubmit()
  // The first value present wins: with 30 typed and a setting of 7 the query asks for 30, with
  // nothing typed for 7. Only when both are missing does it wait for `loadDays`, so the setting is
  // fetched before the list.
  const { list, placeFilters } = useStockList<NearExpiryRow, ExpiryQuery>('/Api/GoodsStock/GetStoreGoodsStockTempApp', {
    body: async query => ({
      goodsCategoryCode: null,
      goodsTempDay: Number(query.days ?? storeDays ?? (await loadDays())),
    }),
  })
  // Taken from the draft, so the field follows the typing before the list is asked. It is
  // undefined until there is a typed value or a loaded setting.
  const days = list.draft.days ?? storeDays?.toString()

  // Returns the number as well as storing it, because the waiting query can't see the new state
  // until the next render. A missing setting counts as 0 days.
  async function loadDays(): Promise<number> {
    const data = (await $http<number>({ url: '/Api/Store/GetGoosTempDay' })).data ?? 0
    setStoreDays(data)
    return data
  }

  async function saveDays() {
    const tempDay = await askWholeNumber({
      title: '预警天数设置',
      label: '预警天数：',
      value: days,
      placeholder: '请输入需要提前预警的天数',
      whenEmpty: '请输入需要提前预警的天数',
      save: typed => $http({ url: '/Api/Store/SetGoosTempDay', data: { tempDay: Number(typed) }, lostMsg }),
    })
    if (tempDay === undefined) return
    success('设置成功')
    // Loading the page anew clears `storeDays`, so the next query fetches the setting just saved.
    reload()
  }

  function openBatches(row: NearExpiryRow) {
    // The whole row is stored, batches included, as the next screen shows them from there.
    stockKeys.tempGoodsDetailList.set(row)
    open('tempGoodsDetailList')
  }

  // Typing days only changes the choice through `list.choose`; Enter in the field sends the query.
  return (
    <Page
      title="临期提醒"
      swipesBack
      actions={<TitleButton onClick={() => submit(saveDays)}>预警设置</TitleButton>}
      head={
        <GoodsSearchHead<ExpiryQuery> list={list} filters={[classFilter(), ...placeFilters]} reset={allStock}>
          <label className="near-days">
            提前
            <NumberInput
              {...whole}
              aria-label="预警天数"
              maxLength={4}
              value={days ?? ''}
              onChange={days => list.choose({ days })}
              onEnterPress={() => list.ask()}
            />
            天
          </label>
        </GoodsSearchHead>
      }
      foot={<MenuTabs of="R_ERP_1007" />}
    >
      <PagedList list={list} idOf={row => row.goodsId}>
        {row => {
          // A goods may come without a batch list; it then counts as 0 batches.
          const batches = row.tempDayGoodsList ?? []
          return (
            <GoodsCard goods={row} onClick={() => openBatches(row)}>
              <div className="soft">{row.specifications}</div>
              <div className="soft">
                {batches.length}个批次，最早到期 <LastDay end={firstToEnd(batches)} />
              </div>
            </GoodsCard>
          )
        }}
      </PagedList>
    </Page>
  )
}
