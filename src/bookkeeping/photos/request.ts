/** How a request to book photos stands. The server moves it; the shop only shows it. */
import type { PhotoBookkeepingRequest } from '../records'

export const SALES = '销售单据'
export const PURCHASES = '进货单据'

interface Standing {
  text: string
  /** How many steps of the progress bar lie behind it. */
  step: number
  /** Said while the service is at work. */
  note?: string
}

export const BOOKED = 1

const standings: Record<number, Standing | undefined> = {
  0: { text: '待处理', step: 1, note: '图片正在智能识别中，请耐心等待~' },
  2: { text: '处理中', step: 2, note: '台账正在人工审核中，请耐心等待~' },
  [BOOKED]: { text: '已解决', step: 3 },
  3: { text: '已作废', step: 0 },
}

export const standingOf = (request?: Pick<PhotoBookkeepingRequest, 'state'>): Standing =>
  standings[request?.state ?? -1] ?? { text: '', step: 0 }

/** A circle of the progress bar, counted from 0. One that is passed shows a tick, and its connector is active. */
export const circleOf = (place: number, step: number) => ({
  isPassed: place < step,
  look: place > step ? 'plain' : place === step && step > 0 ? 'current' : 'done',
})

/** None where the list cannot be read: one bad row must not take the others with it. */
export function photosOf({ files }: Pick<PhotoBookkeepingRequest, 'files'>): string[] {
  try {
    const photos: unknown = JSON.parse(files ?? '')
    return Array.isArray(photos) ? photos.filter(photo => typeof photo === 'string') : []
  } catch {
    return []
  }
}
