/** What the customer sees on the counter's second screen while the sale is rung up. */

import { decimal, toThousands } from '../../core/values/money'
import { words } from '../../core/values/words'
import { lineAmount } from '../lineAmount'
import type { CheckoutState, CheckoutTotals } from './checkoutState'

/** The host shows the text as a page of its own, so every value is escaped. */
const escaped = (value: unknown) =>
  String(value ?? '').replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`)

const style = `
body { margin: 0; padding: 24px; color: #1c231d; font: 20px/1.5 system-ui, "Noto Sans CJK SC", sans-serif; }
h1 { font-size: 24px; margin: 0 0 12px; }
h1 small { color: #66706a; font-weight: normal; margin-left: 12px; }
table { border-collapse: collapse; table-layout: fixed; width: 100%; }
th { background: #f0f0f0; }
th, td { border-bottom: 1px solid #e4e8e2; padding: 8px; text-align: left; }
th:last-child, td:last-child { text-align: right; }
dl { display: grid; grid-gap: 4px 16px; grid-template-columns: auto auto; justify-content: end; text-align: right; }
dd { margin: 0; }
dd:last-child { color: #d6231a; font-size: 36px; font-weight: bold; line-height: 1.2; }
`

/** The settlement page: the goods of the cart, and the totals with what is left to pay now. */
export function renderHTML(state: CheckoutState, totals: CheckoutTotals): string {
  const { lines, prices, discount, yajinKg } = state
  const rows = lines.map(line => [
    line.goodsName,
    line.selectCount,
    line.specifications,
    words`￥${line.retailPrice}`,
    words`￥${line.memberPrice}`,
    `￥${lineAmount(line, prices.line).toFixed(2)}`,
  ])
  const toPay = decimal(totals.payAmount)
    .minus(totals.accountDeductibleAmount)
    .plus(yajinKg ? totals.depositDue : 0)
  const summary = [
    ['原价总计：', `￥${toThousands(totals.retailTotal)}`],
    ['会员价总计：', `￥${toThousands(totals.reducedTotal)}`],
    ['优惠金额：', `-￥${decimal(discount)}`],
    ['实付金额：', `￥${toThousands(toPay)}`],
  ]
  const cells = (row: unknown[], tag = 'td') => row.map(value => `<${tag}>${escaped(value)}</${tag}>`).join('')
  return `<!doctype html><html lang="zh-CN"><head><meta charset="utf-8"><title>结算</title><style>${style}</style></head><body>
<h1>全部商品<small>共${lines.length}种商品</small></h1>
<table><colgroup>${[30, 10, 20, 10, 10, 20].map(width => `<col style="width:${width}%">`).join('')}</colgroup>
<tr>${cells(['商品名称', '数量', '单位', '原价', '会员价', '小计'], 'th')}</tr>
${rows.map(row => `<tr>${cells(row)}</tr>`).join('\n')}</table>
<dl>${summary.map(([name, amount]) => `<dt>${name}</dt><dd>${escaped(amount)}</dd>`).join('')}</dl>
</body></html>`
}
