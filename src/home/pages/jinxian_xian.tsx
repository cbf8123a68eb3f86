/*
 * Shows ListedPesticides as 限用药, with isLimit on.
 */
import { ListedPesticides } from '../information/ListedPesticides'

export default () => <ListedPesticides title="限用药" isLimit />
