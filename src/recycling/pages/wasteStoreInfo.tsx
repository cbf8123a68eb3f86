/*
 * Shows the recycling point's profile in the shared `UnitView`.
 */
import { recyclingPoint } from '../unit/profiles'
import { UnitView } from '../unit/UnitView'

export default () => <UnitView profile={recyclingPoint} />
