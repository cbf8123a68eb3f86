import { ToQuit, toThousands } from '../../core/money'
import type { SalesStatistics } from '../records'

/** The day's trade at a glance; dashes stand until the first answer. */
export function SalesSummary({ sales, onOpen }: { sales?: SalesStatistics; onOpen?: () => void }) {
  const money = (amount?: number) => (amount === undefined ? '--' : toThousands(amount))
  const figures = [
    { name: '销售单数', value: sales ? ToQuit(sales.actualSalesVolume) : '--' },
    { name: '毛利', value: money(sales?.salesProfit) },
    { name: '退货', value: money(sales?.salesReturnAmount) },
  ]
  return (
    <section className="home-sales card" onClick={onOpen}>
      <h2>今日销售额（元）</h2>
      <strong className="number">{money(sales?.totalActualSales)}</strong>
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
