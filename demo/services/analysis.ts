/** The business analysis: a store's sales by goods, each compared with the average. It knows the ERP server's sessions. */
import { type Answer, type Call, json } from '../http'
import { sumOf, yuan } from '../ledger/amounts'
import { checkRight } from '../ledger/roles'
import { storeOf } from '../ledger/stores'
import { costing, soldGoods } from '../ledger/takings'

export function answer({ world, query, headers }: Call): Answer {
  const user = world.sessions.get((headers.authorization ?? '').replace(/^Bearer /, ''))
  if (!user) return json({}, 401)
  checkRight(world, user, 'R_ERP_1006008')
  const store = storeOf(world, user, query.get('storeid'))
  // The function made here prices a good's sold lines by the store's own profit algorithm, so
  // costs and profits below follow that setting.
  const costOf = costing(world, store.id, store.profitAlgorithm)
  const period = { startTime: query.get('startdate'), endTime: query.get('enddate') }
  const sold = soldGoods(world, store.id, period).map(({ goods, lines, count, amount }) => {
    const cost = costOf(lines)
    // A registered name that equals the goods name is left blank, so the same name is not sent
    // twice.
    const names = {
      goods_name: goods.goodsName,
      register_name: goods.registerName === goods.goodsName ? '' : goods.registerName,
    }
    return { names, count, amount, cost, profit: yuan(amount - cost) }
  })
  // Without sales the data is an empty object, with no totals or lists; below here `sold.length`
  // is at least 1 as a divisor.
  if (sold.length === 0) return json({ code: 1, data: {} })

  const total = (field: 'count' | 'amount' | 'cost' | 'profit') => sumOf(sold, row => row[field])
  const level = (value: number, average: number) => (value >= average ? '高' : '低')
  // Sales compare with the average per good, profit per unit with the average over all units.
  // Counts 10 and 30 with profits 40 and 60 average 20 and 2.5: the first gets 销量低,利润高 (4 a unit),
  // the second 销量高,利润低 (2 a unit).
  const rows = sold.map(({ names, count, cost, profit }) => ({
    ...names,
    sales: count,
    label: `销量${level(count, total('count') / sold.length)},利润${level(profit / count, total('profit') / total('count'))}`,
    cost: (cost / count).toFixed(2),
    profit: (profit / count).toFixed(2),
  }))
  // Highest total profit first; `map` makes a new array, so the sort leaves `sold` in its order.
  const ranking = sold.map(({ names, profit }) => ({ ...names, profit })).sort((a, b) => b.profit - a.profit)
  return json({
    code: 1,
    data: {
      total: {
        total_sales: total('count'),
        total_pay: total('amount').toFixed(2),
        total_cost: total('cost').toFixed(2),
        total_profit: total('profit').toFixed(2),
      },
      label_data: rows,
      profit_data: ranking,
      label_total: [...new Set(rows.map(row => row.label))].map(label => ({
        label,
        total: rows.filter(row => row.label === label).length,
      })),
    },
  })
}
