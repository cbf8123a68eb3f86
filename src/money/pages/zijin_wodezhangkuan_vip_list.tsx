/*
 * Binds the shared list of accounts to members.
 */
import { Accounts } from '../accounts/Accounts'
import { member } from '../accounts/holders'

export default () => <Accounts holder={member} />
