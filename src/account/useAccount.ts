import { $record } from '../core/servers/server'
import { useAnswer } from '../ui/useAnswer'
import type { Account } from './records'

/** The signed-in user's own account; `account` is undefined until the server has told it. */
export function useAccount() {
  const record = useAnswer(() => $record<Account>({ url: '/Api/User/GetUserInfo' }))
  return { account: record.answer, record }
}
