import { open, openOrReturn } from '../../core/address'
import { SupplierPicker, SupplierTour } from '../../suppliers/SupplierPicker'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { documentKeys, purchaseReturnFlow } from '../keys'

const title = '进货退货-选择供应商'

/** To whom the goods go back. */
export default function ReturnSupplier() {
  if (uiKeys.isGuide.get()) return <SupplierTour title={title} onPick={() => open('jinhuo_wyth')} />
  return (
    <InFlow flow={purchaseReturnFlow}>
      <SupplierPicker
        title={title}
        placeholder="输入供应商名称"
        mayAdd
        onPick={supplier => {
          documentKeys.thgystext.set(supplier)
          openOrReturn('jinhuo_wyth')
        }}
      />
    </InFlow>
  )
}
