import { back } from '../../core/navigation/address'
import { SheetPage } from '../SheetPage'
import type { Design } from './designs'
import { previewSheet } from './previewSheet'
import { loadTemplate } from './session'

/** The template as the server holds it: what is not saved is not shown. */
export const Preview = ({ design }: { design: Design }) => (
  <SheetPage
    title={`${design.name}预览`}
    load={async () => previewSheet(await loadTemplate(design), design)}
    onEdit={() => back()}
  />
)
