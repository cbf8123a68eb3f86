/*
 * Edits the film unit's profile in the shared `UnitEditor`.
 */
import { filmUnit } from '../unit/profiles'
import { UnitEditor } from '../unit/UnitEditor'

export default () => <UnitEditor profile={filmUnit} />
