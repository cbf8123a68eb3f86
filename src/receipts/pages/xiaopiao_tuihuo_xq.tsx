/*
 * Shows the shared basic settings view with the returnBasics profile.
 */
import { BasicView } from '../basic/BasicView'
import { returnBasics } from '../basic/profiles'

export default () => <BasicView profile={returnBasics} />
