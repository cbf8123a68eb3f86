/*
 * Shows ListedPesticides as 禁用药, with isLimit off.
 */
import { ListedPesticides } from '../information/ListedPesticides'

export default () => <ListedPesticides title="禁用药" isLimit={false} />
