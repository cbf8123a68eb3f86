import { $record } from '../core/server'
import { useForm } from '../ui/FormPage'
import type { Account } from './records'

/** The signed-in user's own account; `account` is undefined until the server has told it. */
export function useAccount() {
  const record = useForm(() => $record<Account>({ url: '/Api/User/GetUserInfo' }))
  return { account: record.fields, record }
}
