import { useState } from 'react'
import { back, open } from '../../core/address'
import { lostMsg } from '../../core/tell'
import { HitCard } from '../../ui/HitCard'
import { Page } from '../../ui/Page'
import { PagedList } from '../../ui/PagedList'
import { useServerList } from '../../ui/useServerList'
import { baseRecordFor, shownText } from '../base/baseRecord'
import { goodsKeys } from '../keys'
import { allGoods, classButtons, type GoodsQuery } from '../list/filters'
import { GoodsSearchHead } from '../list/GoodsSearchHead'
import { classFilter } from '../list/goodsFilters'
import type { GoodsBaseRecord } from '../records'
import { noteSearchedScan } from '../scan/traceCode'

const classes = classButtons.filter(({ value }) => value)

function choose(record: GoodsBaseRecord) {
  goodsKeys.scanListChooseGoods.set(baseRecordFor(record, ''))
  back()
}

function showDetails(record: GoodsBaseRecord) {
  goodsKeys.editGoodsBaseMes.set(baseRecordFor(record, '无'))
  open('scanList_detail')
}

/** Goods of the goods base, one of which the goods editor takes over. */
export default function ChooseFromGoodsBase() {
  const [wanted] = useState(() => goodsKeys.editGoodsMore.get())
  const first = { ...allGoods, goodsName: wanted?.goodsName ?? '', goodsType: String(wanted?.goodsType ?? 1) }
  const list = useServerList<GoodsBaseRecord, GoodsQuery>('/api/GoodsBase/GoodsSearch', first, {
    pageSize: 'all',
    showMsg: 'alert',
    lostMsg,
    accepts: ({ goodsName }) => goodsName !== '',
    body({ goodsName, goodsType }) {
      // The search is found again on the way back from a detail.
      goodsKeys.editGoodsMore.set({ goodsName, goodsType })
      return { goodsCodeType: goodsType, barCode: '', goodName: goodsName, registerID: '' }
    },
  })

  function leave() {
    goodsKeys.editGoodsMore.remove()
    back()
  }

  return (
    <Page
      title="选择商品"
      onBack={leave}
      head={
        <GoodsSearchHead<GoodsQuery> list={list} filters={[classFilter(classes)]} onScan={noteSearchedScan}>
          {list.totalCount !== undefined && <span className="soft">共{list.totalCount}种商品</span>}
        </GoodsSearchHead>
      }
    >
      <PagedList list={list}>
        {match => (
          <HitCard onChoose={() => choose(match)} onDetails={() => showDetails(match)}>
            <b>{shownText(match.goodName, '商标名：')}</b>
            <div className="soft">{match.specPackage || match.specPackageStr}</div>
            <div className="soft">{shownText(match.manufacturerName, '生产商：')}</div>
          </HitCard>
        )}
      </PagedList>
    </Page>
  )
}
