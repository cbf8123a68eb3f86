/*
 * Shows the shared preview, set up by saleReturnDesign.
 */
import { saleReturnDesign } from '../designer/designs'
import { Preview } from '../designer/Preview'

export default () => <Preview design={saleReturnDesign} />
