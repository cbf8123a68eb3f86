import { getUrlParam, open } from '../../core/address'
import { uiKeys } from '../../ui/keys'
import { ReturnPicker } from '../purchaseReturns/ReturnPicker'
import { PickerTour } from '../purchaseReturns/tour'

const title = '进货退货-订单商品'

/** To the confirmation that opened the picker, or first to the choice of a supplier. */
const goOn = () => open(getUrlParam('type') === 'popup' ? 'jinhuo_wyth' : 'jinhuo_wyth_xzgys')

export default () =>
  uiKeys.isGuide.get() ? <PickerTour title={title} /> : <ReturnPicker title={title} onNext={goOn} />
