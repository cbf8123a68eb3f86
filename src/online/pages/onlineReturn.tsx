import { hiddenPrice } from '../../account/branches'
import { getUrlParam, open, openOrReturn } from '../../core/navigation/address'
import { ReturnPicker } from '../../documents/purchaseReturns/ReturnPicker'
import { PickerTour } from '../../documents/purchaseReturns/tour'
import { uiKeys } from '../../ui/keys'
import { outgoingPicker } from '../outgoing/profiles'

const title = '申请退货-订单商品'
const profile = outgoingPicker('退货价')

/** To the order screen that opened the picker, or first to the choice of a supplier. */
function goOn(showsCost?: boolean) {
  const args = { hiddenPrice: hiddenPrice(showsCost) }
  if (getUrlParam('type') === 'popup') openOrReturn('onlineReturnOrder', args)
  else open('onlineReturnSup', args)
}

/** The goods that go back to a bound supplier. */
export default () =>
  uiKeys.isGuide.get() ? (
    <PickerTour title={title} next="onlineReturnSup" />
  ) : (
    <ReturnPicker title={title} profile={profile} tabs="R_ERP_1023" onNext={goOn} />
  )
