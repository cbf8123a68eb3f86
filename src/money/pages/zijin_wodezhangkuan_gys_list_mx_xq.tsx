/*
 * Binds the shared detail of an account entry to suppliers.
 */
import { EntryDetail } from '../accounts/EntryDetail'
import { supplier } from '../accounts/holders'

export default () => <EntryDetail holder={supplier} />
