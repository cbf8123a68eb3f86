/*
 * Looks up a trace code that was typed, scanned or given in the address, and shows the bag's
 * details and the steps it went through. All three ways end in `take`, which puts the code in the
 * search line and starts `chkCode` through `submit`. `trace` holds the last record found, and
 * clearing the search line drops it.
 */
import { Steps } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { useHostCallback } from '../../core/host/host'
import { getUrlParam, replace } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { cutToAddress } from '../../goods/scan/scan'
import { ScanButton } from '../../ui/buttons'
import { Details } from '../../ui/Details'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { SearchLine } from '../../ui/lists/SearchLine'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import type { TraceRecord } from '../trace/records'
import { followTypes, isLookupCode } from '../trace/traceCodes'

/** What has become of the bag with a trace code. The home page's scanner gives one as the argument `id`. */
export default function PackagingTrace() {
  const [typed, setTyped] = useState('')
  const [trace, setTrace] = useState<TraceRecord>()
  const { submit } = useSubmit()

  /** Looks a trace code up, and shows where its bag has been. */
  async function chkCode(codeNo: string) {
    const url = '/Api/SWQuery/GetTraceCodeNoFollow'
    const { data, msg } = await $http<TraceRecord>({ url, data: { codeNo }, loading: true, lostMsg })
    // Only an answer with `traceDetail` replaces the shown trace, and the code that was looked up
    // is written over any `codeNo` in it. Otherwise the earlier trace stays. The server's `msg` is
    // shown only when there is no `data` at all.
    if (data?.traceDetail) setTrace({ ...data, traceDetail: { ...data.traceDetail, codeNo } })
    else toast((!data && msg) || '未查询到更多数据')
  }

  // Drops an unsuitable text without a word, so a caller that wants a message must check first, as
  // `search` does.
  function take(text: string) {
    if (!isLookupCode(text)) return
    setTyped(text)
    submit(() => chkCode(text))
  }
  // The empty dependency list ties this to mounting: a later change of the address starts no
  // lookup.
  useEffect(() => take(getUrlParam('id') ?? ''), [])
  const takeScan = (text: string) => take(cutToAddress(text))
  // The second argument is the text to use; when it is undefined, the first one stands in.
  useHostCallback('getcode', (raw, text = raw) => takeScan(text))

  function type(text: string) {
    setTyped(text)
    if (!text) setTrace(undefined)
  }

  function search(typed: string) {
    // Keyboards put a blank behind a word, which nobody sees.
    const text = typed.trim()
    // An empty text goes this way too, so that it does not cause the message below.
    if (!text || isLookupCode(text)) return take(text)
    type('')
    toast('请输入有效包装袋二维码')
  }

  return (
    <Page
      title="包装物溯源"
      onBack={() => replace('index')}
      head={
        <SearchLine placeholder="请输入溯源码" value={typed} onChange={type} onSearch={search}>
          <ScanButton />
        </SearchLine>
      }
    >
      {trace ? <Trace {...trace} /> : <EmptyPicture text="扫描或输入包装袋上的溯源码" />}
    </Page>
  )
}

/**
 * A step without a `followType` is looked up as type 0, and a type that `followTypes` does not
 * list is titled '--'.
 */
const Trace = ({ traceDetail, followList }: TraceRecord) => (
  <>
    <Details
      lines={[
        ['溯源码', traceDetail?.codeNo],
        ['回收点', traceDetail?.departmentName || '--'],
        ['交货单号', traceDetail?.orderNo || '--'],
      ]}
    />
    {followList?.length ? (
      <div className="card">
        <Steps direction="vertical" style={{ '--title-font-size': '16px', '--description-font-size': '14px' }}>
          {followList.map(({ followType, createTime, departmentName }, place) => (
            <Steps.Step
              key={place}
              status="finish"
              title={followTypes[followType ?? 0] ?? '--'}
              description={
                <>
                  <div>{departmentName}</div>
                  <div className="number">{createTime}</div>
                </>
              }
            />
          ))}
        </Steps>
      </div>
    ) : (
      <EmptyPicture text="暂无流转记录" />
    )}
  </>
)
