/*
 * Shows the shared row editor, set up by purchaseDesign.
 */
import { purchaseDesign } from '../designer/designs'
import { RowEditor } from '../designer/RowEditor'

export default () => <RowEditor design={purchaseDesign} />
