/*
 * Shows the shared basic settings editor with the saleBasics profile.
 */
import { BasicEditor } from '../basic/BasicEditor'
import { saleBasics } from '../basic/profiles'

export default () => <BasicEditor profile={saleBasics} />
