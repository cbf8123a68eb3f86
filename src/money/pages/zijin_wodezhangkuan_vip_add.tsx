import { EntryForm } from '../accounts/EntryForm'
import { member } from '../accounts/holders'

export default () => <EntryForm holder={member} />
