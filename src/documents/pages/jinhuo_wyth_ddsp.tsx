import { getUrlParam, open, openOrReturn } from '../../core/navigation/address'
import { uiKeys } from '../../ui/keys'
import { purchaseReturnPicker } from '../purchaseReturns/profile'
import { ReturnPicker } from '../purchaseReturns/ReturnPicker'
import { PickerTour } from '../purchaseReturns/tour'

const title = '进货退货-订单商品'

/** To the confirmation that opened the picker, or first to the choice of a supplier. */
function goOn() {
  if (getUrlParam('type') === 'popup') return openOrReturn('jinhuo_wyth')
  open('jinhuo_wyth_xzgys')
}

export default () =>
  uiKeys.isGuide.get() ? (
    <PickerTour title={title} next="jinhuo_wyth_xzgys" />
  ) : (
    <ReturnPicker title={title} profile={purchaseReturnPicker} tabs="R_ERP_1004" onNext={goOn} />
  )
