/*
 * Lists sales through the shared `SaleList`, set up by the `storeSales` profile.
 */
import { SaleList, storeSales } from '../sales/SaleList'

export default () => <SaleList profile={storeSales} />
