/*
 * Lets the clerk pick or add the supplier of a return, and keeps the choice for the pages that
 * follow. While the guide runs, a tour stands in its place and just opens the next page.
 */
import { open } from '../../core/navigation/address'
import { SupplierPicker, SupplierTour } from '../../suppliers/SupplierPicker'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { documentKeys, purchaseReturnFlow } from '../keys'

interface Props {
  title: string
  /** Lists the suppliers, where not all are offered. */
  url?: string
  onChosen(): void
}

/** To whom the goods go back. */
export function ReturnSupplier({ title, url, onChosen }: Props) {
  if (uiKeys.isGuide.get()) return <SupplierTour title={title} onPick={() => open('jinhuo_wyth')} />
  return (
    <InFlow flow={purchaseReturnFlow}>
      <SupplierPicker
        title={title}
        url={url}
        placeholder="输入供应商名称"
        mayAdd
        onPick={supplier => {
          // Stored before onChosen, which gets no argument and so must find the supplier under
          // this key.
          documentKeys.thgystext.set(supplier)
          onChosen()
        }}
      />
    </InFlow>
  )
}
