import { quitOrders } from '../../cart/quitOrders'
import { usePicker } from '../../cart/usePicker'
import { back } from '../../core/navigation/address'
import { forgetSale } from '../../sale/leaving'
import { BackToPayment } from '../../sale/payment/BackToPayment'
import { StockTour } from '../../sale/picker/PickerTour'
import { StockPage } from '../../sale/picker/StockPage'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { returnToSuits } from '../leaving'
import { createPartPicker, isOverEditor, partPicking } from '../picker/createPartPicker'
import { unsettledPartsSale } from '../sale/profile'

const title = '选择套装商品'

export default function SuitPicker() {
  if (uiKeys.isGuide.get())
    return <StockTour profile={partPicking} title={title} onward={{ page: 'suitAdd', hint: '点击下一步' }} />
  const unsettled = unsettledPartsSale()
  if (unsettled) return <BackToPayment sale={unsettled} />
  return isOverEditor() ? (
    <InFlow flow={partPicking.flow}>
      <PartPicker />
    </InFlow>
  ) : (
    <PartPicker />
  )
}

function PartPicker() {
  const picker = usePicker(createPartPicker)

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
