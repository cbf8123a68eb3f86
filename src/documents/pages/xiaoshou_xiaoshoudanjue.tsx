/*
 * Lists sales through the shared `SaleList`, set up by the `memberSales` profile.
 */
import { memberSales, SaleList } from '../sales/SaleList'

export default () => <SaleList profile={memberSales} />
