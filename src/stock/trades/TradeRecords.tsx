/*
 * Shows the purchases, sales and returns of one goods, as a list and as a detail page, with `of`
 * choosing the kind. The goods and its package levels come from stored keys, and the list asks the
 * server for one level and a span of days. A tapped record is put under the key of its kind, from
 * which the detail page reads it back. Amounts that tell the purchase price depend on the cost
 * right in both places.
 */
import { Button } from 'antd-mobile'
import { useCostRight } from '../../account/branches'
import { open } from '../../core/navigation/address'
import { lostMsg, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { goodsKeys } from '../../goods/keys'
import { rising } from '../../goods/levels'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { DateQuery, type Days, recentDays } from '../../ui/lists/DateQuery'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { stockKeys } from '../keys'
import type { GoodsTradeRecord } from '../records'
import { documentPageOf, partyOf, type TradeKind, tellsCost, tradeKinds, tradeLines } from './tradeKinds'
import './TradeRecords.css'
import { Tabs } from '../../ui/choices/Tabs'

/** Where the tapped record is handed to the detail page. */
const handOver = {
  purchase: { key: stockKeys.jinhuoqingkuangOneData, page: 'wodeshangpin_jinhuoqingkuang_xq' },
  purchaseReturn: { key: stockKeys.jinhuoqingkuangREOneData, page: 'wodeshangpin_jinhuoREqingkuang_xq' },
  sale: { key: stockKeys.xiaoshouqingkuangOneData, page: 'wodeshangpin_xiaoshouqingkuang_xq' },
  saleReturn: { key: stockKeys.xiaoshouqingkuangREOneData, page: 'wodeshangpin_xiaoshouREqingkuang_xq' },
}

/**
 * Indexes both `tradeKinds` and `handOver`, so a new kind needs an entry in each.
 */
type Of = { of: keyof typeof tradeKinds }

/** The document lines of the goods on the detail page, one package level at a time. */
export function TradeRecords({ of }: Of) {
  const kind: TradeKind = tradeKinds[of]
  const levels = rising(goodsKeys.goodsRecordInfo.get() ?? [])
  const goods = goodsKeys.wdspDetails.get()
  const list = useServerList<GoodsTradeRecord, Days & { level: number }>(
    kind.url,
    { ...recentDays(), level: 1 },
    {
      lostMsg,
      // The query keeps the level number, which the tabs need, while the server is asked by goods
      // id: level 2 becomes the `goodsId` of the record whose `packageLevel` is 2. The days pass
      // through as they are.
      body: ({ level, ...days }) => ({
        goodsId: levels.find(({ packageLevel }) => packageLevel === level)?.goodsId,
        ...days,
      }),
    },
  )
  const { level } = list.query
  // True for both supplier kinds, whose amounts all tell the purchase price, and false for sales
  // and sale returns, whose main amounts are selling amounts. It is passed into the hook rather
  // than tested around it, since React hooks must run in the same order on each render.
  const isCost = tellsCost(kind, kind.mainAmount)
  const showsAmount = useCostRight(isCost)
  const amountOf = (record: GoodsTradeRecord) => (showsAmount ? toThousands(record[kind.mainAmount]) : '--')

  // The unit is looked up in the goods itself and then in its children, as each holds one package
  // level. Undefined when none matches; the tab then falls back to a text such as "2级包装".
  const unitOf = (packageLevel: number) =>
    [goods, ...(goods?.children ?? [])].find(known => known?.packageLevel === packageLevel)?.packageUnit

  // The record has to be stored before the page opens, because the detail page takes it from this
  // key and not from the address.
  function openRecord(record: GoodsTradeRecord) {
    handOver[of].key.set(record)
    open(handOver[of].page)
  }

  // The table and the cards below show the same records; both use `amountOf` and `openRecord`, so
  // a hidden amount reads "--" in either.
  const table: Table<GoodsTradeRecord> = {
    onOpen: openRecord,
    columns: [
      { title: '时间', cell: record => record.strCreateTime },
      { title: '单据编号', cell: record => record.orderNo },
      { title: kind.party.label, cell: record => partyOf(kind, record) },
      {
        title: '数量',
        isFigure: true,
        cell: record => (
          <>
            {record.quantity} {unitOf(level)}
          </>
        ),
      },
      { title: '金额（元）', isFigure: true, cell: amountOf },
    ],
  }

  return (
    <Page
      title={kind.title}
      head={
        <>
          <div className="trade-goods clip">{goods?.goodsName}</div>
          <DateQuery list={list} />
          <Tabs
            tabs={levels.map(({ packageLevel }) => ({
              value: packageLevel,
              label: unitOf(packageLevel) ?? `${packageLevel}级包装`,
            }))}
            value={level}
            onChange={level => list.ask({ level })}
          />
        </>
      }
    >
      <PagedList list={list} table={table}>
        {record => (
          <div className="card ends opens" onClick={() => openRecord(record)}>
            <b className="clip">{partyOf(kind, record)}</b>
            <span className="price">{amountOf(record)} 元</span>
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
  const record = handOver[of].key.get()
  const goodsName = goodsKeys.wdspDetails.get()?.goodsName
  // Unlike in the list, the bare right is asked for here, and `tradeLines` applies it to each
  // amount: without it a sale loses 商品成本 and 毛利 but keeps 销售金额.
  const showsCost = useCostRight()
  function openDocument(line: GoodsTradeRecord) {
    // The page depends on the line too: a refund listed among the purchases opens as a purchase
    // return. The button is there only when the record has a `sourceId`.
    open(documentPageOf(tradeKinds[of], line), { id: line.sourceId })
    toast('跳转到订单详情页面')
  }
  return (
    <Page
      title={tradeKinds[of].title}
      foot={
        record?.sourceId && (
          <div className="page-buttons">
            <Button color="primary" onClick={() => openDocument(record)}>
              查看单据
            </Button>
          </div>
        )
      }
    >
      {record ? (
        <Details lines={[['商品名称', goodsName], ...tradeLines(tradeKinds[of], record, showsCost)]} />
      ) : (
        <EmptyPicture />
      )}
    </Page>
  )
}
