/*
 * Turns a voice recording into an order. The host app records and calls back with the address of
 * the sound; that address is sent to the recognition service through the booking call, and the
 * answer becomes an Outcome that picks one of four views. Where the order is of a listed kind, a
 * button opens its document.
 */
import { Button, Result } from 'antd-mobile'
import { AudioOutline } from 'antd-mobile-icons'
import { useEffect, useState } from 'react'
import { host, useHostCallback } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { book, OutcomeUnknown } from '../../core/servers/book'
import { remindOfDoubt } from '../../core/servers/doubtQuestions'
import { RequestFailure } from '../../core/servers/server'
import { Details } from '../../ui/Details'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { operating } from '../operating'
import type { VoiceOrderResult } from '../records'
import '../bookkeeping.css'

/**
 * Keyed by the orderType of the answer. Retail and wholesale share one detail page. A kind that is
 * not listed gets neither a text nor the button that opens the document, though its number is
 * still shown.
 */
const documentKinds: Record<number, { text: string; page: string } | undefined> = {
  10: { text: '零售', page: 'xiaoshou_xiaoshoudanju_xq' },
  11: { text: '批发', page: 'xiaoshou_xiaoshoudanju_xq' },
  30: { text: '进货', page: 'jinhuo_jinhuodanju_xiangqing' },
  40: { text: '进货退货', page: 'jinhuo_tuihuodanju_xiangqing' },
}

/**
 * Spread into Result after its description, so a description given here wins over the reason. The
 * refused view has none on purpose of that order: it is where the service's own message appears.
 */
const views = {
  ready: {
    status: 'info',
    icon: <AudioOutline />,
    title: '说一句话，直接开单',
    description: '说出客户或供应商、数量和商品，立即生成单据',
  },
  created: { status: 'success', title: '开单成功' },
  refused: { status: 'error', title: '开单失败' },
  unknown: { status: 'warning', title: '结果未知', description: '单据可能已经生成，请先在单据列表中核对' },
} as const

interface Outcome {
  voiceStatus: keyof typeof views
  reason?: string
  order?: VoiceOrderResult | null
}

/** Nothing of the order is known before its answer, so every later one may be its repeat. */
const spokenOrder = { name: '语音单据', url: '/Api/Speech/RecognizeSpeechtest', about: null }

/**
 * Turns the ways a booking can end into an Outcome, so that the page has only one state to draw.
 * What is neither an unknown outcome nor a failed request is thrown on to submit.
 */
async function placeOrder(url: string): Promise<Outcome> {
  try {
    const { dataExtend } = await book<unknown, VoiceOrderResult | null>({
      ...spokenOrder,
      data: { url, hotWordList: '' },
      via: operating,
      isLong: true,
    })
    return { voiceStatus: 'created', order: dataExtend }
  } catch (failure) {
    // Tested before RequestFailure, so that an unknown outcome is not taken for a refusal even if
    // its class should be derived from that one.
    if (failure instanceof OutcomeUnknown) return { voiceStatus: 'unknown' }
    if (!(failure instanceof RequestFailure)) throw failure
    // With an answer the service has said no, and its message is kept as the reason. Without one
    // the page returns to its first view and gives no reason itself.
    return failure.answer ? { voiceStatus: 'refused', reason: failure.answer.msg } : { voiceStatus: 'ready' }
  }
}

/** One spoken order becomes a document at once, without a preview. */
export default function VoiceOrder() {
  const [{ voiceStatus, reason, order }, setOutcome] = useState<Outcome>({ voiceStatus: 'ready' })
  const { submit } = useSubmit()
  // The clerk may have left before the answer came.
  useEffect(() => void remindOfDoubt(spokenOrder), [])
  // The former result stays on the screen until the new one is in, and also when placeOrder
  // throws, as setOutcome is then not reached.
  const voiceStart = (address: string) => submit(async () => setOutcome(await placeOrder(address)))
  // An empty address starts nothing.
  useHostCallback('onRecordingCallback', address => address && voiceStart(address))
  // Before there is an order the key is 0, which the table lacks, so kind is undefined and the
  // button stays away.
  const kind = documentKinds[order?.orderType ?? 0]
  const hasRecorder = Boolean(host()?.showRecordingDialog)

  return (
    <Page
      title="语音开单"
      foot={
        <div className="page-buttons">
          <Button color="primary" disabled={!hasRecorder} onClick={() => host()?.showRecordingDialog?.()}>
            <AudioOutline /> {hasRecorder ? '开始录音' : '本设备不能录音'}
          </Button>
        </div>
      }
    >
      <div className="card narrow voice-order">
        <Result description={reason} {...views[voiceStatus]} />
        {order && (
          <Details
            lines={[
              ['单据编号', order.orderNo],
              ['单据类型', kind?.text],
            ]}
          />
        )}
        {kind && (
          <Button
            fill="none"
            color="primary"
            onClick={() => open(kind.page, { id: order?.orderId, branchStoreId: 'null' })}
          >
            查看单据
          </Button>
        )}
      </div>
    </Page>
  )
}
