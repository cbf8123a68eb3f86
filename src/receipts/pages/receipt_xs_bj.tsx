/*
 * Shows the shared template editor, set up by saleDesign.
 */
import { saleDesign } from '../designer/designs'
import { TemplateEditor } from '../designer/TemplateEditor'

export default () => <TemplateEditor design={saleDesign} />
