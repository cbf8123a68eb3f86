/*
 * Shows one exchange, found by the id in the page's address, with its figures and its goods. The
 * record is loaded when the page opens; until it is there, or if it is lost, a placeholder that
 * holds the same loading state takes its place.
 */
import { getUrlParam } from '../../core/navigation/address'
import { $http, Lost } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { ExchangedLines } from '../mall/ExchangedLines'
import type { ExchangeRecord } from '../mall/records'

/**
 * Answers a record or throws, so the page has a single case for having none.
 */
async function getExchange(): Promise<ExchangeRecord> {
  // A missing id is sent as an empty one, which leaves it to the server to answer without data.
  const url = `/Api/ClientGoods/ExchangeGoodsGet?id=${encodeURIComponent(getUrlParam('id') ?? '')}`
  const { data } = await $http<ExchangeRecord>({ url, loading: true, lostMsg })
  if (data) return data
  toast('暂无更多数据')
  // An answer without data is turned into a loss, so that useAnswer treats it like a failed
  // request instead of as a finished one.
  throw new Lost()
}

export default function ExchangeDetail() {
  const form = useAnswer(getExchange)
  const record = form.answer
  // Also covers the time before the record has come: the goods list is then drawn empty. The count
  // of kinds is the number of these lines, while the count of pieces comes from the record.
  const lines = record?.saleGoods ?? []
  return (
    <Page title="兑换详情">
      {!record && <MissingRecord loading={form} />}
      {record && (
        <Details
          lines={[
            ['订单号', record.orderNo],
            ['会员', record.erpMemberName],
            ['商品', `${lines.length} 种，共 ${toMoney(record.goodsCount)} 件`],
            ['支付积分', toMoney(record.payScore)],
            ['兑换时间', record.orderTime],
            ['备注', record.remark || record.courierType],
          ]}
        />
      )}
      <ExchangedLines
        lines={lines.map(line => ({ name: words`${line.goodsName}`, price: line.score, count: line.quantity }))}
      />
    </Page>
  )
}
