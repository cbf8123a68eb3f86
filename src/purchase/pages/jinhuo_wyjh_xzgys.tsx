/*
 * Asks from whom the cart is bought and hands the chosen supplier on through purchaseKeys.gystext.
 * In the beginner's tour a pick opens the order screen without that key being set here.
 */
import { open, openOrReturn } from '../../core/navigation/address'
import { mayAddSupplier, SupplierPicker, SupplierTour } from '../../suppliers/SupplierPicker'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { purchaseFlow, purchaseKeys } from '../keys'

const title = '进货-选择供应商'

/** From whom the cart is bought. */
export default function PurchaseSupplier() {
  if (uiKeys.isGuide.get()) return <SupplierTour title={title} onPick={() => open('jinhuo_wyjh')} />
  return (
    <InFlow flow={purchaseFlow}>
      <SupplierPicker
        title={title}
        placeholder="可输入供应商名称、联系人、联系电话进行搜索"
        mayAdd={mayAddSupplier()}
        onPick={supplier => {
          // Set before the move, so that the order screen finds the supplier when it opens.
          purchaseKeys.gystext.set(supplier)
          openOrReturn('jinhuo_wyjh')
        }}
      />
    </InFlow>
  )
}
