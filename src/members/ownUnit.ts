import { $http, type Request } from '../core/servers/server'
import type { RecyclingPointRecord } from './records'

/** The signed-in user's unit in the recycling programmes. Many have none. */
export const getOwnUnit = async <Unit = RecyclingPointRecord>(
  manner: Pick<Request, 'lostMsg' | 'showMsg' | 'loading'>,
) => (await $http<Unit | null>({ url: '/Api/SWDepartment/GetByUserId', ...manner })).data
