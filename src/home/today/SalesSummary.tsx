import { useCostRight } from '../../account/branches'
import { ToQuit } from '../../core/values/money'
import { amountText, MISSING } from '../../money/reports/amounts'
import type { SalesStatistics } from '../../money/reports/records'

/** The day's trade at a glance; dashes stand until the first answer. */
export function SalesSummary({ sales, onOpen }: { sales?: SalesStatistics; onOpen?: () => void }) {
  const showsCost = useCostRight()
  const figures = [
    { name: '销售单数', value: sales ? ToQuit(sales.actualSalesVolume) : '--' },
    { name: '毛利', value: showsCost ? amountText(sales?.salesProfit) : MISSING },
    { name: '退货', value: amountText(sales?.salesReturnAmount) },
  ]
  return (
    <section className="home-sales card" onClick={onOpen}>
      <h2>今日销售额（元）</h2>
      <strong className="number">{amountText(sales?.totalActualSales)}</strong>
      {/* The reports count sales before returns: this is how their sum becomes the one above. */}
      {sales?.salesReturnAmount ? (
        <p className="soft number">
          销售总额 {amountText(sales.totalSales)} − 退货 {amountText(sales.salesReturnAmount)}
        </p>
      ) : null}
      <dl>
        {figures.map(({ name, value }) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd className="number clip">{value}</dd>
          </div>
        ))}
      </dl>
    </section>
  )
}
