/*
 * Shows the shared row editor, set up by purchaseReturnDesign.
 */
import { purchaseReturnDesign } from '../designer/designs'
import { RowEditor } from '../designer/RowEditor'

export default () => <RowEditor design={purchaseReturnDesign} />
