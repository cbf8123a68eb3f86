/*
 * Gets one transaction code for all orders named in the address, opens the payment program with it
 * and, when the page comes back in sight, asks whether payment was made. The code is remembered in
 * between so that the server can be asked about it. A countdown runs meanwhile, and its end is
 * checked against the server's time before the page gives up.
 */
import { Button } from 'antd-mobile'
import { useRef, useState } from 'react'
import { openPaymentProgram } from '../../core/host/miniProgram'
import { getUrlParam, replace } from '../../core/navigation/address'
import { $http, $record, orElse } from '../../core/servers/server'
import { askServerTime } from '../../core/servers/serverCalls'
import { confirm, loading, toast } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { now, readTime } from '../../core/values/time'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useBackInSight } from '../../ui/useBackInSight'
import { Countdown } from '../orders/Countdown'
import { payDeadline } from '../orders/states'
import { buyerUrl } from '../requests'

const toOrder = () => replace('peripheralWholesale_orderList')

/** Hands orders to the payment mini-program. Whether they are paid is for the server to say, on the list. */
export default function PayOrders() {
  // The confirmation splits the ids into the first and the rest: id 'a' with others 'b,c' becomes
  // a list of three.
  const orderIdList = [getUrlParam('id') ?? '', ...(getUrlParam('others')?.split(',') ?? [])]
  const orderTime = getUrlParam('time')
  // Worked out once. Counting from now at each render could push the deadline on.
  const [deadline, setDeadline] = useState(() => payDeadline(orderTime, now()))
  // A ref, because nothing on the page shows the code, and askIfPaid has to read the latest one.
  const lastCode = useRef('')
  const paying = useSubmit()
  const asking = useSubmit()

  async function toPay() {
    const asked = $record<string>({ url: buyerUrl('TransactionCodeGenerate'), data: { orderIdList } })
    // The code is stored before the program opens, as coming back from it starts the question that
    // needs it.
    lastCode.current = await loading(asked, { covered: true, text: '拉起支付中...' })
    openPaymentProgram(lastCode.current)
  }

  async function askIfPaid() {
    // Both answers end on the order list. The server is asked only after a yes, and only if a code
    // was made.
    const isPaid = await confirm('是否已完成支付', { ok: '已支付', cancel: '未支付' })
    if (isPaid && lastCode.current) {
      // Has the server look now, so that the list is true.
      const url = buyerUrl('QueryTransactionCodePayStatus', { transactionCode: lastCode.current })
      // A failure is swallowed and shows no message, so that the way to the list stays open.
      await $http({ url, loading: 'covered', showMsg: false }).catch(orElse(undefined))
    }
    toOrder()
  }

  /** An old order's page ends as it opens: without a word, "去支付" would seem to do nothing. */
  async function finish() {
    const present = orderTime && readTime((await askServerTime()) ?? '')
    // The time left is measured on the server's clock and then added to this device's. With a
    // deadline of 12:30 and a server time of 12:28, two minutes are left, and a device showing
    // 12:30 counts on to 12:32. Without an order time it is 0, and the page ends.
    const left = present ? payDeadline(orderTime, present).getTime() - present.getTime() : 0
    // This device's clock is ahead of the server's.
    if (left > 0) return setDeadline(new Date(now().getTime() + left))
    toast('已超过支付时间')
    toOrder()
  }

  useBackInSight(() => asking.submit(askIfPaid))

  return (
    <Page
      title="订单支付"
      foot={
        <div className="page-buttons">
          <Button onClick={toOrder}>查看订单</Button>
          <Button color="primary" onClick={() => paying.submit(toPay)}>
            微信支付
          </Button>
        </div>
      }
    >
      <div className="card narrow" style={{ textAlign: 'center', padding: 32 }}>
        <div className="soft">应付金额{orderIdList.length > 1 && `（${orderIdList.length}个订单）`}</div>
        <div className="price" style={{ fontSize: 32 }}>
          ￥{toThousands(getUrlParam('amount'))}
        </div>
        <div className="soft">
          剩余支付时间 <Countdown until={deadline} onFinish={finish} />
        </div>
      </div>
    </Page>
  )
}
