/*
 * Lists the trace codes that the server holds for a note, and above them those not bound yet.
 * Codes from the binding page enter a draft before they are sent, and leave it when the server
 * accepts them or its own list shows them. The bound list is not edited here but fetched again
 * after each attempt to bind or unbind.
 */
import { open } from '../../core/navigation/address'
import { distinct } from '../../core/records'
import { $http, $list, orElse } from '../../core/servers/server'
import { confirm, lostMsg, success, toast, yesOrNo } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { RowButton } from '../../ui/buttons'
import { MissingRecord } from '../../ui/MissingRecord'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { useDraft } from '../../ui/useDraft'
import { CodeList } from '../trace/CodeList'
import type { TraceCodeRecord } from '../trace/records'
import { codeNoListOf } from '../trace/traceCodes'
import { takeBoundCodes, unboundCodes } from './keys'

async function getCodes(orderId: string) {
  const data = { orderId, pageIndex: 1, pageSize: 1000 }
  const rows = await $list<TraceCodeRecord>({ url: '/Api/SWTraceCodeOrder/GetListByOrderId', data, lostMsg: '' })
  // An empty array in place of a missing code makes `flatMap` drop that row.
  return rows.flatMap(({ codeNo }) => codeNo || [])
}

interface Props {
  noteId: string
  isOpen: boolean
  /** Loads the note again: a refusal may tell that it was taken over. */
  reload(): void
}

/**
 * The trace codes of a stored note. What the binding page has collected is bound as soon as this is drawn; where
 * that fails, the codes stay to be sent again.
 */
export function NoteCodes({ noteId, isOpen, reload }: Props) {
  const [unbound, setUnbound] = useDraft(unboundCodes(noteId), (left = []) => left)
  // Filters the newest draft rather than the one last drawn, because a binding adds to it and
  // removes from it within one run.
  const forget = (codes: string[]) => setUnbound(all => all.filter(code => !codes.includes(code)))
  const { submit } = useSubmit()

  async function bind(codes: string[]) {
    // Must come before the request, so that a failure finds the codes in the draft. Sending again
    // passes codes that are already there, hence `distinct`.
    setUnbound(left => distinct([...left, ...codes]))
    const data = { orderSaleId: noteId, codeNoList: codeNoListOf(codes) }
    await $http({ url: '/Api/SWTraceCodeOrder/AddTraceCodeByOrderSale', data, loading: 'covered', lostMsg })
    forget(codes)
    success('补加溯源码成功！')
  }

  const bound = useAnswer(async () => {
    const handed = takeBoundCodes()
    // A failed binding must not keep the bound codes from loading, so its error ends here.
    if (handed) await bind(handed).catch(orElse(undefined))
    const codes = await getCodes(noteId)
    // A binding whose answer was lost may have succeeded.
    forget(codes)
    return codes
  })

  async function unbind(code: string) {
    if (!isOpen) return toast('交货已完成，无法删除！')
    if (!(await confirm(`溯源码：${code}`, { title: '确定删除溯源码？', ...yesOrNo, destroys: true }))) return
    const request = { url: '/Api/SWTraceCodeOrder/UnBindOrderSaleByCodeNo', data: { ids: [code], id: guid() } }
    // Both are loaded after a failure too, since the code may be gone although the answer was
    // lost. The success message below is reached only without an error.
    await $http({ ...request, loading: 'covered', lostMsg }).finally(() => {
      bound.load()
      reload()
    })
    success('删除成功！')
  }

  const add = () => (isOpen ? open('xiaoshou_lingshou_bind_tracecode') : toast('交货已完成，无法补加！'))
  const addButton = <RowButton text="＋ 补加溯源码" aria-label="补加溯源码" isIdle={!isOpen} onClick={add} />

  // The unbound codes stay hidden until the first load has ended or failed: until then they may
  // still be on their way, and sending them again would double the request.
  return (
    <>
      {unbound.length > 0 && (bound.answer || bound.phase === 'failed') && (
        <CodeList
          title="未补加成功的溯源码"
          codes={unbound}
          action={<RowButton text="重新提交" onClick={() => submit(() => bind(unbound).finally(bound.load))} />}
          onRemove={code => forget([code])}
        />
      )}
      {bound.answer && bound.phase !== 'failed' ? (
        <CodeList
          title="溯源码"
          codes={bound.answer}
          action={bound.answer.length > 0 && addButton}
          onRemove={code => submit(() => unbind(code))}
        >
          暂无溯源码， {addButton}
        </CodeList>
      ) : (
        <MissingRecord loading={bound} />
      )}
    </>
  )
}
