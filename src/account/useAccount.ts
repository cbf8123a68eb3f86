import { useEffect, useState } from 'react'
import { $http } from '../core/server'
import type { Account } from './records'

/** The signed-in user's own account; undefined until the server has told it. */
export function useAccount(): Account | undefined {
  const [account, setAccount] = useState<Account>()
  useEffect(() => {
    $http<Account>({ url: '/Api/User/GetUserInfo', loading: true }).then(({ data }) => setAccount(data))
  }, [])
  return account
}
