/*
 * Binds the shared detail of an account entry to members.
 */
import { EntryDetail } from '../accounts/EntryDetail'
import { member } from '../accounts/holders'

export default () => <EntryDetail holder={member} />
