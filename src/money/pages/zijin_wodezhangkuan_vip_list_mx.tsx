/*
 * Binds the shared list of account entries to members.
 */
import { Entries } from '../accounts/Entries'
import { member } from '../accounts/holders'

export default () => <Entries holder={member} />
