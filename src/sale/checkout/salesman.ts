import { kept } from '../../core/keys'
import { $http } from '../../core/servers/server'
import type { Salesman } from './checkoutState'

/** Whoever is signed in sells, until another clerk is chosen. */
export function signedInSalesman(): Salesman {
  const { userId = '', userName = '', telPhone } = kept.cookieUserInfo.get() ?? {}
  return { id: userId, userName, phone: telPhone }
}

/** The clerks of the store; none when they can't be had, and the signed-in user stays. */
export const loadSalesMan = (): Promise<Salesman[]> =>
  $http<Salesman[] | null>({ url: '/Api/Clerk/GetSalesmanList', showMsg: false }).then(
    ({ data }) => data ?? [],
    () => [],
  )
