import { Button, Input } from 'antd-mobile'
import { useRef, useState } from 'react'
import { MenuTabs } from '../../account/MenuTabs'
import { open, reload } from '../../core/address'
import { $http } from '../../core/server'
import { lostMsg, success } from '../../core/tell'
import { wait } from '../../core/visit'
import { GoodsCard } from '../../goods/GoodsCard'
import { Page } from '../../ui/Page'
import { PagedList } from '../../ui/PagedList'
import { useSubmit } from '../../ui/submit'
import { usePagedList } from '../../ui/usePagedList'
import { askWholeNumber } from '../askWholeNumber'
import { firstToEnd } from '../expiry'
import { stockKeys } from '../keys'
import { LastDay } from '../LastDay'
import type { NearExpiryRow } from '../records'
import { useStockSearch } from '../useStockSearch'
import './tempGoods.css'

/** Goods with batches whose shelf life ends within the reminder days, or has ended. */
export default function NearExpiry() {
  /** The store's setting, once it has come; what is typed over it counts for this visit alone. */
  const [days, setDays] = useState<string>()
  const askedDays = useRef(0)
  const { submit } = useSubmit()
  const { asked, place, head, panel } = useStockSearch(() => list.reload())

  const list = usePagedList<NearExpiryRow>({
    async fetchPage(pageIndex, pageSize) {
      await place.ready()
      if (pageIndex === 1) askedDays.current = days === undefined ? await loadDays() : Number(days)
      const { wareHouseId, storeId, goodsName, goodsType, brachStoreId } = asked.current
      const { data, totalCount = 0 } = await $http<NearExpiryRow[] | null>({
        url: '/Api/GoodsStock/GetStoreGoodsStockTempApp',
        data: {
          wareHouseId,
          storeId,
          goodsName,
          goodsType,
          goodsCategoryCode: null,
          goodsTempDay: askedDays.current,
          pageIndex,
          pageSize,
          brachStoreId,
        },
        loading: true,
      })
      return { rows: data ?? [], totalCount }
    },
  })

  async function loadDays(): Promise<number> {
    const data = (await $http<number>({ url: '/Api/Store/GetGoosTempDay' })).data ?? 0
    setDays(String(data))
    return data
  }

  async function saveDays() {
    const tempDay = await askWholeNumber({
      title: '预警天数设置',
      label: '预警天数：',
      value: days,
      placeholder: '请输入需要提前预警的天数',
      whenEmpty: '请输入需要提前预警的天数',
    })
    if (tempDay === undefined) return
    await $http({
      url: '/Api/Store/SetGoosTempDay',
      data: { tempDay: Number(tempDay) },
      loading: 'covered',
      lostMsg,
    })
    success('设置成功')
    await wait(1000)
    reload()
  }

  function openBatches(row: NearExpiryRow) {
    stockKeys.tempGoodsDetailList.set(row)
    open('tempGoodsDetailList')
  }

  return (
    <Page
      title="临期提醒"
      swipesBack
      actions={
        <Button fill="none" color="primary" onClick={() => submit(saveDays)}>
          预警设置
        </Button>
      }
      head={head(
        <label className="near-days">
          提前
          <Input
            inputMode="numeric"
            aria-label="预警天数"
            maxLength={4}
            value={days ?? ''}
            onChange={typed => setDays(typed.replace(/\D/g, ''))}
          />
          天
        </label>,
      )}
      foot={<MenuTabs of="R_ERP_1007" />}
    >
      <PagedList list={list} idOf={row => row.goodsId}>
        {row => (
          <GoodsCard goods={row} onClick={() => openBatches(row)}>
            <div className="soft">{row.specifications}</div>
            <div className="soft">
              {row.tempDayGoodsList.length}个批次，最早到期 <LastDay end={firstToEnd(row.tempDayGoodsList)} />
            </div>
          </GoodsCard>
        )}
      </PagedList>
      {panel}
    </Page>
  )
}
