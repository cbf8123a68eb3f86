/*
 * Shows the shared basic settings editor with the returnBasics profile.
 */
import { BasicEditor } from '../basic/BasicEditor'
import { returnBasics } from '../basic/profiles'

export default () => <BasicEditor profile={returnBasics} />
