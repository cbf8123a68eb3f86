/*
 * Has a supplier chosen, then goes on to the return's confirmation.
 */
import { openOrReturn } from '../../core/navigation/address'
import { ReturnSupplier } from '../purchaseReturns/ReturnSupplier'

export default () => <ReturnSupplier title="进货退货-选择供应商" onChosen={() => openOrReturn('jinhuo_wyth')} />
