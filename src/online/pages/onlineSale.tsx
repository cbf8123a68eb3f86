/*
 * Joins the distribution picker to the shared online picker page, with PaymentFirst around both.
 * The picker holds member, warehouse, sort and cart; each render reads them from it afresh, and
 * taps go straight back to its methods.
 */
import { useSortFilter } from '../../cart/PickerFilter'
import { usePicker } from '../../cart/usePicker'
import { ChoiceBar, WarehouseBar } from '../../cart/WarehouseBar'
import { words } from '../../core/values/words'
import { PaymentFirst } from '../../sale/payment/PaymentFirst'
import { createDistributionPicker, firstSort, sortOrders } from '../picker/distributionPicker'
import { OnlinePickerPage } from '../picker/OnlinePickerPage'

/** A store picks goods of its own stock for a bound member store, or for a branch. */
export default () => (
  <PaymentFirst>
    <DistributionPicker />
  </PaymentFirst>
)

function DistributionPicker() {
  const picker = usePicker(createDistributionPicker)
  // The filter only stores the chosen order in the picker; the rows follow it with the next load,
  // which onFilter starts.
  const sortFilter = useSortFilter(sortOrders, picker.sort, firstSort)
  // Undefined until the first rows have come, hence the prompt in the head.
  const member = picker.member()
  return (
    <OnlinePickerPage
      title="分销配货"
      trade="distribution"
      picker={picker}
      price={picker.price()}
      partnerId={member?.bindUserId}
      head={<ChoiceBar label="配货给" text={member?.memberName ?? '请选择会员'} onClick={picker.chooseMember} />}
      bar={<WarehouseBar warehouse={picker.state().warehouse} onChange={picker.changeWarehouse} />}
      sortFilter={sortFilter}
      onFilter={filter => picker.loadSearchGoods({ filter })}
      stockTexts={row => [words`库存 ${row.goodsQuantity ?? 0}${row.packageUnit}`]}
      // Without stock it offers the ways to get some.
      offersPlus={() => true}
    />
  )
}
