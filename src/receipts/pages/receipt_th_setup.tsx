/*
 * Shows the shared row editor, set up by saleReturnDesign.
 */
import { saleReturnDesign } from '../designer/designs'
import { RowEditor } from '../designer/RowEditor'

export default () => <RowEditor design={saleReturnDesign} />
