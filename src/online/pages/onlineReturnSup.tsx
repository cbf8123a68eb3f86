/*
 * Lets the clerk choose a bound supplier, then goes to the return order, handing on this address's
 * hiddenPrice argument.
 */
import { getUrlParam, openOrReturn } from '../../core/navigation/address'
import { ReturnSupplier } from '../../documents/purchaseReturns/ReturnSupplier'

export default () => (
  <ReturnSupplier
    title="申请退货-选择供应商"
    url="/Api/OrderOnline/GetAllBindSupplier"
    onChosen={() => openOrReturn('onlineReturnOrder', { hiddenPrice: getUrlParam('hiddenPrice') })}
  />
)
