/*
 * Lists the trade documents of one goods item and shows a tapped one in full. The kind of trade
 * selects the request, the texts and the key through which the record passes between the two
 * pages. The goods and its package levels are read from stored keys, so they must be set before
 * the list opens. Dates and level together decide what is fetched.
 */
import { Tabs } from 'antd-mobile'
import { useState } from 'react'
import { flushSync } from 'react-dom'
import { open } from '../core/address'
import { $http } from '../core/server'
import { lostMsg } from '../core/tell'
import { goodsKeys } from '../goods/keys'
import { rising } from '../goods/levels'
import { Details } from '../ui/Details'
import { EmptyPicture } from '../ui/EmptyPicture'
import { Page } from '../ui/Page'
import { PagedList } from '../ui/PagedList'
import { useDateQuery } from '../ui/useDateQuery'
import { usePagedList } from '../ui/usePagedList'
import { stockKeys } from './keys'
import type { GoodsTradeRecord } from './records'
import { asShown, partyOf, type TradeKind, tradeKinds, tradeLines } from './tradeKinds'
import './TradeRecords.css'

/** Where the tapped record is handed to the detail page. */
const handOver = {
  purchase: { key: stockKeys.jinhuoqingkuangOneData, page: 'wodeshangpin_jinhuoqingkuang_xq' },
  purchaseReturn: { key: stockKeys.jinhuoqingkuangREOneData, page: 'wodeshangpin_jinhuoREqingkuang_xq' },
  sale: { key: stockKeys.xiaoshouqingkuangOneData, page: 'wodeshangpin_xiaoshouqingkuang_xq' },
  saleReturn: { key: stockKeys.xiaoshouqingkuangREOneData, page: 'wodeshangpin_xiaoshouREqingkuang_xq' },
}

/**
 * The same name indexes `handOver`, so a new kind of trade needs an entry there as well.
 */
type Of = { of: keyof typeof tradeKinds }

/** The document lines of the goods on the detail page, one package level at a time. */
export function TradeRecords({ of }: Of) {
  const kind: TradeKind = tradeKinds[of]
  const levels = rising(goodsKeys.goodsRecordInfo.get() ?? [])
  const goods = goodsKeys.wdspDetails.get()
  const [level, setLevel] = useState(1)
  // `list` is declared further down; that works because the callback runs only after this render
  // has reached it.
  const { asked, query, bar } = useDateQuery(() => list.reload())

  const list = usePagedList<GoodsTradeRecord>({
    // The dates are read from a ref at the time of the request, but `level` is the one of the
    // render that made this function. If no entry has that level, `goodsId` is undefined.
    async fetchPage(pageIndex, pageSize) {
      const { data, totalCount = 0 } = await $http<GoodsTradeRecord[] | null>({
        url: kind.url,
        data: {
          goodsId: levels.find(({ packageLevel }) => packageLevel === level)?.goodsId,
          startTime: asked.current.from,
          endTime: asked.current.to,
          pageIndex,
          pageSize,
        },
        loading: true,
        lostMsg,
      })
      // An answer without data becomes an empty page. Records are converted here once, so the
      // detail page receives them already converted.
      return { rows: (data ?? []).map(record => asShown(kind, record)), totalCount }
    },
  })

  function selectRecordLevel(chosen: number) {
    // The list asks with what was last drawn.
    flushSync(() => setLevel(chosen))
    // Must follow the flushed render. With a plain `setLevel`, going from level 1 to 2 could still
    // ask for the goods id of level 1.
    query()
  }

  // Looks at the goods itself first, then at its other packages. When no unit is known, a tab
  // falls back to its level, such as "2级包装", while a row shows the quantity alone.
  const unitOf = (packageLevel: number) =>
    [goods, ...(goods?.children ?? [])].find(known => known?.packageLevel === packageLevel)?.packageUnit

  // The record is stored before the page opens, because the detail page reads it while drawing.
  function openRecord(record: GoodsTradeRecord) {
    handOver[of].key.set(record)
    open(handOver[of].page)
  }

  // Rows are identified by their position in the list, not by anything in the record.
  return (
    <Page
      title={kind.title}
      head={
        <>
          <div className="trade-goods clip">{goods?.goodsName}</div>
          {bar}
          <Tabs activeKey={String(level)} onChange={key => selectRecordLevel(Number(key))}>
            {levels.map(({ packageLevel }) => (
              <Tabs.Tab key={packageLevel} title={unitOf(packageLevel) ?? `${packageLevel}级包装`} />
            ))}
          </Tabs>
        </>
      }
    >
      <PagedList list={list} idOf={(_, index) => String(index)}>
        {record => (
          <div className="card trade-record" onClick={() => openRecord(record)}>
            <b className="clip">{partyOf(kind, record)}</b>
            <span className="price">{record[kind.mainAmount]} 元</span>
            <span className="soft clip">{record.orderNo}</span>
            <span className="soft number">
              {record.quantity} {unitOf(level)}
            </span>
            <span className="soft number">{record.strCreateTime}</span>
          </div>
        )}
      </PagedList>
    </Page>
  )
}

/** One of these lines in full. */
export function TradeRecordDetail({ of }: Of) {
  // Reads the key that `openRecord` filled for the same kind. If it holds nothing, the empty
  // picture is shown.
  const record = handOver[of].key.get()
  // The name comes from the stored goods, not from the record.
  const goodsName = goodsKeys.wdspDetails.get()?.goodsName
  return (
    <Page title={tradeKinds[of].title}>
      {record ? <Details lines={[['商品名称', goodsName], ...tradeLines(tradeKinds[of], record)]} /> : <EmptyPicture />}
    </Page>
  )
}
