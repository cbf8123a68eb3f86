/*
 * Shows the shared preview, set up by purchaseReturnDesign.
 */
import { purchaseReturnDesign } from '../designer/designs'
import { Preview } from '../designer/Preview'

export default () => <Preview design={purchaseReturnDesign} />
