/*
 * Shows the stock page where a clerk picks the parts of a suit, or a tour of it while the guide is
 * on. Only a broken-off payment of the parts sale is let in front of it. Opened over the editor,
 * the page is wrapped in the picker's flow and its back button returns at once; otherwise back
 * goes through a question first.
 */
import { quitOrders } from '../../cart/quitOrders'
import { usePicker } from '../../cart/usePicker'
import { back } from '../../core/navigation/address'
import { forgetSale } from '../../sale/leaving'
import { PaymentFirst } from '../../sale/payment/PaymentFirst'
import { StockTour } from '../../sale/picker/PickerTour'
import { StockPage } from '../../sale/picker/StockPage'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { returnToSuits } from '../leaving'
import { createPartPicker, isOverEditor, partPicking } from '../picker/createPartPicker'
import { isPartsSale } from '../sale/profile'

const title = '选择套装商品'

export default function SuitPicker() {
  if (uiKeys.isGuide.get())
    return <StockTour profile={partPicking} title={title} onward={{ page: 'suitAdd', hint: '点击下一步' }} />
  const picker = <PartPicker />
  return (
    <PaymentFirst unless={sale => !isPartsSale(sale)}>
      {isOverEditor() ? <InFlow flow={partPicking.flow}>{picker}</InFlow> : picker}
    </PaymentFirst>
  )
}

function PartPicker() {
  const picker = usePicker(createPartPicker)

  // Asks before it forgets: a refusal returns early, so the sale is still there for the page that
  // stays open.
  async function leaveSuitPicker(go: () => void, question?: string) {
    if (!(await quitOrders(picker.state().cart.length, question))) return
    forgetSale(partPicking)
    go()
  }

  return (
    <StockPage
      title={title}
      profile={partPicking}
      picker={picker}
      onBack={() => (isOverEditor() ? back() : leaveSuitPicker(returnToSuits, '确定要放弃新增套装吗？'))}
      leave={leaveSuitPicker}
    />
  )
}
