/** What is said of a notice, and how the hall asks for them. */
import type { Region } from '../../core/regions/regionFields'
import { AddDays, dateText, readTime } from '../../core/values/time'
import type { BusinessDemandRecord } from '../records'

export const CLOSED = 9

/** The three ways of being closed are one to the user. */
export function stateOf({ dataStatus }: BusinessDemandRecord) {
  const state = Number(dataStatus ?? Number.NaN)
  return [91, 92].includes(state) ? CLOSED : state
}

export type StateTexts = Record<number, string>
export const hallStates: StateTexts = { 0: '审批中', 1: '已发布', 2: '审批失败', [CLOSED]: '已关闭' }
export const detailStates: StateTexts = { ...hallStates, 0: '审核中', 2: '审核失败' }

export const typeOptions = [
  { value: '1', label: '需求' },
  { value: '2', label: '供应' },
]

export const isSupply = ({ businessType }: BusinessDemandRecord) => Number(businessType) === 2

export const isSameId = (one: unknown, other: unknown) => Boolean(one) && String(one) === String(other)

/** How long ago, for the first thirty days. */
export function formatTime(createTime: string | null | undefined, at: Date): string {
  const time = readTime(createTime ?? '')
  if (!time) return createTime ?? ''
  const minutes = Math.floor((at.getTime() - time.getTime()) / 60_000)
  const hours = Math.floor(minutes / 60)
  const days = Math.floor(hours / 24)
  if (minutes < 1) return '刚刚'
  if (hours < 1) return `${minutes}分钟前`
  if (days < 1) return `${hours}小时前`
  return days < 30 ? `${days}天前` : dateText(time)
}

/** Another store typed it: only its first number is dialled, with no extension or second number joined on. */
export const dialled = (phone: string) => /\+?\d[\d-]*/.exec(phone.replace(/[\s()（）]/g, ''))?.[0] ?? ''

/** An empty choice narrows nothing. */
export interface HallQuery {
  /** The notices of the own store, in every state. */
  isMine: boolean
  wordKey: string
  businessType: string
  dataStatus: string
  /** Calendar days, today included. */
  days: string
  /** Province, city and county. */
  region: Region[]
}

/** A municipality is its own city, which its stores' paths leave out. */
const regionPath = (region: Region[]) =>
  region
    .filter((_, depth) => depth !== 1 || !region[0].regionName.endsWith('市'))
    .map(({ regionCode }) => regionCode)
    .join('/')

export const hallBody = (query: HallQuery, storeId: string, today: Date) => ({
  wordKey: query.wordKey.trim(),
  businessType: Number(query.businessType),
  dataStatus: query.isMine ? Number(query.dataStatus || -1) : 1,
  regionId: regionPath(query.region),
  startDate: query.days && `${dateText(AddDays(today, 1 - Number(query.days)))} 00:00:00`,
  endDate: query.days && `${dateText(today)} 23:59:59`,
  storeId: query.isMine ? storeId : '',
})
