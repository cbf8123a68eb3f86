/**
 * The life of the page on screen. Whatever a page waits for ends when it is left: its timers, its
 * polls and the answers to its requests. Nothing that runs late can then touch the next page.
 */
let visit = new AbortController()

/** Ends the page on screen and begins the next; the application calls it whenever a page starts. */
export function beginVisit() {
  visit.abort()
  visit = new AbortController()
}

/** Aborted when the page now on screen is left. */
export const visitSignal = (): AbortSignal => visit.signal

/** Hands on the result while the page that waits for it is still there, and never settles afterwards. */
export function whileHere<T>(result: Promise<T>, signal = visit.signal): Promise<T> {
  return new Promise((resolve, reject) => {
    result.then(
      value => signal.aborted || resolve(value),
      reason => signal.aborted || reject(reason),
    )
  })
}

/** Waits until what is drawn now has been painted, for work that the user shall not wait for. */
export const afterPaint = () =>
  whileHere(new Promise<void>(resolve => requestAnimationFrame(() => setTimeout(resolve))))

/** Waits on behalf of the page on screen. */
export const wait = (milliseconds: number) => whileHere(new Promise<void>(resolve => setTimeout(resolve, milliseconds)))

/** For an answer that a page would rather have, but can do without: undefined on a slow line. */
export const ifSoon = <T>(answer: Promise<T>): Promise<T | undefined> =>
  Promise.race([answer, wait(3000).then(() => undefined)])
