import { $record, type Request } from '../core/servers/server'
import type { StoreRecord } from './records'

/** The signed-in user's store as the server has it now. */
export const getStoreInfo = (manner?: Pick<Request, 'showMsg' | 'lostMsg' | 'outlivesPage'>) =>
  $record<StoreRecord>({ url: '/api/Store/GetStoreInfo', ...manner })
