/** What the system says to its user: toasts, alerts, questions, and the sign that it is busy. */
import { Toast } from 'antd-mobile'
import type { ReactNode } from 'react'
import { type Check, complaint } from './input/checks'
import { coverPage, drop, isDialogAnswer, layOver } from './input/keyboard'
import { visitSignal, wait } from './navigation/visit'
import { type Answer, showDialog } from './Panel'

/** What most pages say of a request that was lost on the way. */
export const lostMsg = '数据提交失败，请稍后重试'

/** What a lost deletion says where the same button would then delete the next. */
export const lostDeletionMsg = (name: string) => `没有收到结果，${name}可能已经删除，请先核对`

/** The text on screen, and when it goes. */
let shown = { text: '', goes: 0 }

function showText(content: string, duration: number, icon?: 'success') {
  shown = { text: content, goes: performance.now() + duration }
  Toast.show({ content, duration, icon })
}

/** A short text that goes by itself. */
export const toast = (text: string) => {
  if (text) showText(text, 2000)
}

/** A toast for a long text, which takes longer to read. */
export const longToast = (text: string) => showText(text, 4000)

/** A toast for what nobody waits for. The text on screen may tell of a failure, so it is left to be read first. */
export function tellInPassing(text: string) {
  const left = shown.goes - performance.now()
  if (left <= 0) toast(text)
  else if (text !== shown.text) setTimeout(tellInPassing, left, text)
}

/** Whether a form passes its checks; the first that fails is told. */
export function passes<Form>(checks: Check<Form>[], form: Form, tell: (text: string) => unknown = toast): boolean {
  const text = complaint(checks, form)
  if (text !== undefined) tell(text)
  return text === undefined
}

const TICK_STAYS = 1500
let tickGoes = 0

/** A toast with a tick, after something was done. */
export const success = (text: string) => {
  tickGoes = performance.now() + TICK_STAYS
  showText(text, TICK_STAYS, 'success')
}

/** Waits until the tick on screen has been read. */
export const tickRead = () => wait(Math.max(tickGoes - performance.now(), 0))

/**
 * Tells of a lost request that did not cover the page. If it was `begun` while the tick of a booking was on screen, it
 * may be the list of the next page. "数据提交失败" would then make the clerk book a second time, so this waits until the tick
 * was read, and says only that the page may be out of date.
 */
export function tellLoss(text: string, begun: number) {
  if (text && tickGoes > begun) tellInPassing('网络异常，页面可能不是最新的，请核对')
  else toast(text)
}

/** A text that stays until it is read. It goes with its page, and then nobody has read it. */
export function alert(content: ReactNode, title: string = '提示', ok = '确定'): Promise<void> {
  visitSignal().addEventListener('abort', dropPageAlerts)
  return enqueue({ title, content, ok, outlivesPage: false })
}

/** An alert that stays when its page is left: the session has ended, or a receipt did not print. */
export const lastingAlert = (content: ReactNode, title = '提示') =>
  enqueue({ title, content, ok: '确定', outlivesPage: true })

interface Alert extends Pick<Question, 'title' | 'content' | 'ok'> {
  outlivesPage: boolean
  readers: (() => void)[]
}

/** Only the first is on screen. */
let unread: Alert[] = []
let removeShown: (() => void) | undefined

/** What is said again before it was read is said once. */
const enqueue = (said: Omit<Alert, 'readers'>) =>
  new Promise<void>(resolve => {
    const same = unread.find(
      ({ content, outlivesPage }) => content === said.content && outlivesPage === said.outlivesPage,
    )
    if (same) same.readers.push(resolve)
    else setUnread([...unread, { ...said, readers: [resolve] }])
  })

const dropPageAlerts = () => setUnread(unread.filter(({ outlivesPage }) => outlivesPage))

function setUnread(next: Alert[]) {
  const [shown] = unread
  const [first] = next
  unread = next
  if (first === shown) return
  removeShown?.()
  const answer = () => {
    // A closing dialog can still be tapped, and must not answer for the next.
    setUnread(unread.filter(other => other !== first))
    for (const read of first.readers) read()
  }
  removeShown = first && ask({ ...first, answer })
}

/** The answers of a question that is put for a yes or a no. */
export const yesOrNo = { ok: '是', cancel: '否' }

/**
 * Asks a question; true for the confirming answer. It goes with its page, or earlier at `until`, and then nobody
 * answers. The enter key confirms: a question on which money hangs is one for `choose`.
 */
export const confirm = (
  content: ReactNode,
  { title = '提示', ok = '确定', cancel = '取消', destroys = false, until = visitSignal() } = {},
): Promise<boolean> =>
  new Promise(resolve => {
    const remove = ask({ title, content, ok, cancel, destroys, answer: resolve })
    for (const end of [visitSignal(), until]) end.addEventListener('abort', remove, { once: true })
  })

/** Asks a question whose answers all have consequences: the enter key gives none, and "取消" answers undefined. */
export const choose = <Answer extends string>(content: ReactNode, title: string, answers: Answer[]) =>
  new Promise<Answer | undefined>(resolve => {
    const settle = (answer?: Answer) => {
      remove()
      resolve(answer)
    }
    const offered = [...answers, undefined].map(answer => ({ text: answer ?? '取消', onClick: () => settle(answer) }))
    const removeDialog = showDialog({ title, content, answers: offered })
    const unhear = layOver(settle)
    function remove() {
      unhear()
      removeDialog()
    }
    visitSignal().addEventListener('abort', remove, { once: true })
  })

interface Question {
  title: string
  content: ReactNode
  ok: string
  /** Absent where there is only one answer; an empty text where that one breaks off a wait. */
  cancel?: string
  /** What it confirms takes something away for good. */
  destroys?: boolean
  answer(isConfirmed: boolean): void
}

/** Shows a dialog that a button answers, or the enter and escape keys. Returns what removes it. */
function ask({ title, content, ok, cancel, destroys, answer }: Question): () => void {
  const settle = (isConfirmed: boolean) => {
    remove()
    answer(isConfirmed)
  }
  const answers: Answer[] = [
    { text: ok, look: destroys ? 'destroys' : cancel === '' ? undefined : 'main', onClick: () => settle(true) },
  ]
  if (cancel) answers.push({ text: cancel, onClick: () => settle(false) })
  const removeDialog = showDialog({ title, content, answers })
  const unhear = layOver(() => settle(false), hear)
  function hear(event: KeyboardEvent) {
    if (event.key !== 'Enter') return
    drop(event)
    // A button that was reached by the tab key answers for itself.
    if (isDialogAnswer(event.target)) event.target.click()
    else settle(true)
  }
  function remove() {
    unhear()
    removeDialog()
  }
  return remove
}

/** Pending work, shown by `BusyIndicator`: "covered" also keeps the page from being touched. */
let pending: { covered: boolean; text: string }[] = []
const watchers = new Set<() => void>()

function setPending(next: typeof pending) {
  pending = next
  coverPage(busyState() === 'covered')
  for (const watcher of watchers) watcher()
}

export const busyState = () => (pending.some(work => work.covered) ? 'covered' : pending.length ? 'busy' : 'idle')

export const busyText = () => pending.find(work => work.text)?.text

export function watchBusy(watcher: () => void) {
  watchers.add(watcher)
  return () => {
    watchers.delete(watcher)
  }
}

/** Shows the loading indicator until the work is settled, however it ends. Long work says in `text` what it is. */
export async function loading<T>(work: Promise<T>, { covered = false, text = '' } = {}): Promise<T> {
  const entry = { covered, text }
  setPending([...pending, entry])
  try {
    return await work
  } finally {
    setPending(pending.filter(other => other !== entry))
  }
}

/** The indicators of a page that was left would wait for answers that no longer come. */
export const forgetPending = () => setPending([])
