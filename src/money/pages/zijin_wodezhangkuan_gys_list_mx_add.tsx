/*
 * Opens the entry form for the supplier account that was handed over under the holder's account
 * key.
 */
import { EntryForm } from '../accounts/EntryForm'
import { supplier } from '../accounts/holders'
import { HandedOver } from '../HandedOver'

export default () => (
  <HandedOver entry={supplier.keys.account} title="新增供应商账款">
    {account => <EntryForm holder={supplier} account={account} />}
  </HandedOver>
)
