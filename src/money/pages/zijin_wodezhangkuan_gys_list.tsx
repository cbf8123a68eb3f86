/*
 * Lists the supplier accounts, or sends a restricted role to the members' list instead.
 */
import { useEffect } from 'react'
import { hasRestrictedRole } from '../../account/menu'
import { replace } from '../../core/navigation/address'
import { Accounts } from '../accounts/Accounts'
import { member, supplier } from '../accounts/holders'

export default function SupplierAccounts() {
  useEffect(() => {
    if (hasRestrictedRole()) replace(`${member.pages}_list`)
  }, [])
  // Nothing is drawn for a restricted role, so the supplier list is not mounted before the effect
  // has run.
  return hasRestrictedRole() ? null : <Accounts holder={supplier} />
}
