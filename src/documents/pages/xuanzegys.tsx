/*
 * Lets the clerk pick a supplier, stores the choice and goes back.
 */
import { back, open } from '../../core/navigation/address'
import { memberKeys } from '../../members/keys'
import { mayAddSupplier, SupplierPicker, SupplierTour } from '../../suppliers/SupplierPicker'
import { uiKeys } from '../../ui/keys'

const title = '选择供应商'

/** Picks the supplier by whom the list behind this page is narrowed. */
export default function SupplierFilterPicker() {
  // In the tour, picking opens another page and stores nothing.
  if (uiKeys.isGuide.get()) return <SupplierTour title={title} onPick={() => open('jinhuo_wyjh')} />
  return (
    <SupplierPicker
      title={title}
      placeholder="输入供应商名称"
      mayAdd={mayAddSupplier()}
      onPick={supplier => {
        // The same key that the member picker writes to. It is set before going back, so that the
        // list finds it on return.
        memberKeys.xuanzehuiyuan.set(supplier)
        back()
      }}
    />
  )
}
