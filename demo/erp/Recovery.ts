/** The older server's list of the records that `Recycle` keeps. */
import type { Action } from '../erp'
import * as current from './Recycle'

export const Search: Action = call => {
  const { search: keyword, startDate: startTime, endDate: endTime, ...paging } = call.body
  return current.GetPageList({ ...call, body: { keyword, startTime, endTime, ...paging } })
}

export const Delete: Action<{ delId: string[] }> = call => current.Delete({ ...call, body: call.body.delId })
