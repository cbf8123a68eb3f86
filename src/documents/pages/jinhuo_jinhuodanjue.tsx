import { PurchaseList } from '../purchases/PurchaseList'

/** Its reset keeps the class of goods. */
export default () => <PurchaseList />
