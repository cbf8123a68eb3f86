/*
 * Shows the film unit's profile in the shared `UnitView`.
 */
import { filmUnit } from '../unit/profiles'
import { UnitView } from '../unit/UnitView'

export default () => <UnitView profile={filmUnit} />
