import { $http } from '../core/server'
import { useForm } from '../ui/FormPage'
import type { Account } from './records'

/** The signed-in user's own account; `account` is undefined until the server has told it. */
export function useAccount() {
  const record = useForm<Account>(async () => (await $http<Account>({ url: '/Api/User/GetUserInfo' })).data)
  return { account: record.fields, record }
}
