/** What the system says to its user: toasts, alerts, questions, and the sign that it is busy. */
import { Dialog, Toast } from 'antd-mobile'
import type { ReactNode } from 'react'
import { visitSignal } from './visit'

/** What most pages say of a request that was lost on the way. */
export const lostMsg = '数据提交失败，请稍后重试'

/** A short text that goes by itself. */
export const toast = (text: string) => {
  if (text) Toast.show({ content: text, duration: 2000 })
}

/** The same with a tick, after something was done. */
export const success = (text: string) => {
  Toast.show({ content: text, icon: 'success', duration: 1500 })
}

/** A text that stays until it is read. */
export const alert = (content: ReactNode, title: string = '提示', ok = '确定') =>
  Dialog.alert({ title, content, confirmText: ok })

/** Asks a question; true for the confirming answer. It goes with its page, and then nobody answers. */
export const confirm = (content: ReactNode, { title = '提示', ok = '确定', cancel = '取消' } = {}): Promise<boolean> =>
  new Promise(resolve => {
    const question = Dialog.show({
      title,
      content,
      closeOnAction: true,
      actions: [
        [
          { key: 'cancel', text: cancel, onClick: () => resolve(false) },
          { key: 'confirm', text: ok, bold: true, onClick: () => resolve(true) },
        ],
      ],
    })
    visitSignal().addEventListener('abort', question.close, { once: true })
  })

/** Pending work, shown by `BusyIndicator`: "covered" also keeps the page from being touched. */
let pending: { covered: boolean }[] = []
const watchers = new Set<() => void>()

function setPending(next: typeof pending) {
  pending = next
  for (const watcher of watchers) watcher()
}

export const busyState = () => (pending.some(work => work.covered) ? 'covered' : pending.length ? 'busy' : 'idle')

export function watchBusy(watcher: () => void) {
  watchers.add(watcher)
  return () => {
    watchers.delete(watcher)
  }
}

/** Shows the loading indicator until the work is settled, however it ends. */
export async function loading<T>(work: Promise<T>, { covered = false } = {}): Promise<T> {
  const entry = { covered }
  setPending([...pending, entry])
  try {
    return await work
  } finally {
    setPending(pending.filter(other => other !== entry))
  }
}

/** The indicators of a page that was left would wait for answers that no longer come. */
export const forgetPending = () => setPending([])
