import { $http, type Request } from '../core/servers/server'
import type { RecyclingPointRecord } from './records'

/** The signed-in user's unit in the recycling programmes. Many have none. */
export const getOwnUnit = async (manner: Pick<Request, 'lostMsg' | 'showMsg' | 'loading'>) =>
  (await $http<RecyclingPointRecord | null>({ url: '/Api/SWDepartment/GetByUserId', ...manner })).data
