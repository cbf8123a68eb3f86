/*
 * Shows the shared basic settings view with the saleBasics profile.
 */
import { BasicView } from '../basic/BasicView'
import { saleBasics } from '../basic/profiles'

export default () => <BasicView profile={saleBasics} />
