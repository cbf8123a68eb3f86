import { Button, ErrorBlock } from 'antd-mobile'
import { ScanningOutline } from 'antd-mobile-icons'
import { useEffect, useRef, useState } from 'react'
import { getOwnUnit } from '../../account/ownUnit'
import { scan, useHostCallback } from '../../core/host/host'
import { open, replace } from '../../core/navigation/address'
import { $http, orElse } from '../../core/servers/server'
import { loading, lostMsg, toast } from '../../core/tell'
import { SearchLine } from '../../ui/lists/SearchLine'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { orderFlow } from '../keys'
import { byOrderNo, readScan } from '../takeOver/takeOver'

const getReceiveType = () => getOwnUnit({ lostMsg }).then(unit => unit?.subTag ?? 1, orElse(undefined))

async function lookUp(orderNo: string) {
  const { data, msg } = await $http({ url: byOrderNo(orderNo), loading: true, lostMsg })
  if (data) open('jiehuo_wyjh_bj', { id: orderNo })
  else toast(msg)
}

/** What was lowered and signed in a visit that the device's back key has ended holds for no later one. */
function takeBatch(id: string) {
  orderFlow.end()
  open('centralReceive', { id })
}

/** The central point finds what it takes over: one order by its number, or a point's batch by the point's code. */
export default function TakeOver() {
  const receiveType = useRef<Promise<number | undefined>>()
  useEffect(() => {
    receiveType.current = getReceiveType()
  }, [])
  const [typed, setTyped] = useState('')
  const { submit } = useSubmit()
  const search = (orderNo: string) => orderNo && submit(() => lookUp(orderNo))

  const take = (text: string) =>
    submit(async () => {
      // A scanner may be quicker than the server, and a point's code would pass for the number of an order.
      const subTag = (await loading(receiveType.current!)) ?? (await loading(getReceiveType())) ?? 1
      const meant = readScan(text, subTag)
      if (!meant) return toast('请扫对应的业务二维码')
      if ('departmentId' in meant) return takeBatch(meant.departmentId)
      setTyped(meant.orderNo)
      await lookUp(meant.orderNo)
    })
  useHostCallback('getcode', (code, text = code) => take(text))

  return (
    <Page
      title="我要接货"
      onBack={() => replace('index')}
      head={<SearchLine placeholder="请输入农户提交单号进行搜索" value={typed} onChange={setTyped} onSearch={search} />}
    >
      <ErrorBlock
        status="empty"
        title="输入或扫描回收单号，接收一单"
        description="集中点扫描回收点的二维码，可整批接货"
      >
        <Button color="primary" onClick={() => void scan()}>
          <ScanningOutline /> 扫码接货
        </Button>
      </ErrorBlock>
    </Page>
  )
}
