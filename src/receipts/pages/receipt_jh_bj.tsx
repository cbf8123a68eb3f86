/*
 * Shows the shared template editor, set up by purchaseDesign.
 */
import { purchaseDesign } from '../designer/designs'
import { TemplateEditor } from '../designer/TemplateEditor'

export default () => <TemplateEditor design={purchaseDesign} />
