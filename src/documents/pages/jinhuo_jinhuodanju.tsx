/*
 * Shows the list of purchases, with a reset that includes `goodsType`.
 */
import { PurchaseList } from '../purchases/PurchaseList'

export default () => <PurchaseList alsoResets={{ goodsType: '' }} />
