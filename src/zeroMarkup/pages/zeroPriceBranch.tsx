/*
 * Reports per store what was sold without markup in a period, with the subsidy for a chosen
 * percentage. The list holds the query: the filters change it, the body translates it into the
 * server's field names, and a tapped row carries its period and goods on to the statistics of that
 * store. The goods are loaded on the side, and they turn the chosen id into the name that both the
 * request and the next page are given.
 */
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { toThousands } from '../../core/values/money'
import { lastMonths } from '../../documents/list/filters'
import { NumberInput } from '../../ui/forms/NumberInput'
import { FilterBar } from '../../ui/lists/FilterBar'
import type { Filter } from '../../ui/lists/filters'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useSideList } from '../../ui/useAnswer'
import { FigureCard } from '../FigureCard'
import { isHeadStore } from '../headStore'
import type { BranchSalesRow } from '../records'
import { goodsFilter, goodsNameOf, loadReportGoods, reportDays } from '../reports/choices'

/**
 * A function rather than a constant, so that the period is worked out at each call and not once
 * when the module loads.
 */
const unfiltered = () => ({ ...lastMonths(1), goodsId: '' })
type Query = ReturnType<typeof unfiltered> & { percentage: string }

/**
 * The percentage stays text, so that an empty field differs from a typed 0: '' puts no filter in
 * force, while '0' is a filled string and reads as 0%.
 */
const percentageFilter: Filter<Query> = {
  label: '补贴比例(%)',
  // Anything above 100 empties the field instead of being cut down to 100: '100' stays, '100.5'
  // and '101' become ''. An empty text counts as 0 in the comparison and passes unchanged.
  control: ({ percentage }, choose) => (
    <NumberInput
      aria-label="补贴比例"
      placeholder="0 至 100"
      decimals={Infinity}
      value={percentage}
      onChange={percentage => choose({ percentage: Number(percentage) > 100 ? '' : percentage })}
    />
  ),
  inForce: ({ percentage }) => percentage && `补贴 ${percentage}%`,
}

const columns: Table<BranchSalesRow>['columns'] = [
  { title: '门店', cell: row => row.branchStoreName },
  { title: '单据数', isFigure: true, cell: row => row.orderCount },
  { title: '销售金额（元）', isFigure: true, cell: row => toThousands(row.saleMoney) },
  { title: '补贴金额（元）', isFigure: true, cell: row => toThousands(row.subsidyMoney) },
]

/** What each store has sold without markup, and the subsidy that a percentage makes of it. */
export default function BranchReport() {
  const goods = useSideList(loadReportGoods)
  const list = useServerList<BranchSalesRow, Query>(
    '/Api/RetailSalesOrder/GetZeroSaleMoney',
    { ...unfiltered(), percentage: '' },
    {
      pageSize: 'all',
      // The goods are sent by name, not by id. An empty percentage goes out as the number 0, a
      // typed one as its text, such as '12.5'. The permission and the store are read anew for each
      // request.
      body: query => ({
        startDate: query.startTime,
        endDate: query.endTime,
        goodsName: goodsNameOf(goods, query.goodsId),
        isMainStore: isHeadStore(),
        storeId: kept.storeId.get(),
        subsidyPercentage: query.percentage || 0,
      }),
    },
  )

  // The period and goods come from the list's own query, so the next page begins with the choices
  // made here. The percentage is not handed on.
  function onOpen({ branchStoreName }: BranchSalesRow) {
    const { goodsId, startTime, endTime } = list.query
    open('zeroPriceSalesStatistics', {
      goodsId,
      goodsName: goodsNameOf(goods, goodsId),
      branchStoreName,
      startTime,
      endTime,
    })
  }

  return (
    <Page
      title="零差价分店统计"
      head={
        <FilterBar<Query>
          list={list}
          filters={[reportDays, goodsFilter(goods), percentageFilter]}
          reset={unfiltered()}
          resetAsks="andCloses"
        />
      }
    >
      <PagedList list={list} table={{ columns, onOpen }}>
        {row => (
          <FigureCard
            name={row.branchStoreName}
            figure={
              <span className="soft">
                销售 <span className="price">{toThousands(row.saleMoney)}</span> 元
              </span>
            }
            onClick={() => onOpen(row)}
          >
            <div className="ends soft number">
              <span>{row.orderCount ?? 0} 单</span>
              <span>补贴 {toThousands(row.subsidyMoney)} 元</span>
            </div>
          </FigureCard>
        )}
      </PagedList>
    </Page>
  )
}
