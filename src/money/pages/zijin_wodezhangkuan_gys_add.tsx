/*
 * Binds the shared account entry form to suppliers, with no account chosen beforehand.
 */
import { EntryForm } from '../accounts/EntryForm'
import { supplier } from '../accounts/holders'

export default () => <EntryForm holder={supplier} />
