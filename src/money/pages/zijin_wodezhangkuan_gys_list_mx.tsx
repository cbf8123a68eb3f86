/*
 * Binds the shared list of account entries to suppliers.
 */
import { Entries } from '../accounts/Entries'
import { supplier } from '../accounts/holders'

export default () => <Entries holder={supplier} />
