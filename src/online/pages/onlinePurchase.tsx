/*
 * Lets a store pick goods to request from a bound supplier, once `PaymentFirst` lets the picker
 * through. The picker holds the supplier and runs the searches, and asks for a redraw when it
 * changes; the page reads the supplier anew on each render.
 */
import { useRef } from 'react'
import { useCostRight } from '../../account/branches'
import { usePicker } from '../../cart/usePicker'
import { ChoiceBar } from '../../cart/WarehouseBar'
import { words } from '../../core/values/words'
import { PaymentFirst } from '../../sale/payment/PaymentFirst'
import { OnlinePickerPage } from '../picker/OnlinePickerPage'
import { createRequestPicker } from '../picker/requestPicker'

/** A store asks a bound supplier for goods. */
export default () => (
  <PaymentFirst>
    <RequestPicker />
  </PaymentFirst>
)

function RequestPicker() {
  // The right may come after the rows, and after the picker was made.
  const showsCost = useCostRight()
  const newest = useRef(showsCost)
  newest.current = showsCost
  // The picker gets a function that reads the ref, so it sees the cost right of the latest render;
  // a plain value would stay as it was when the picker was made.
  const picker = usePicker(redraw => createRequestPicker(redraw, () => newest.current))
  const supplier = picker.supplier()
  // The plus depends on the supplier's stock alone: with 0 there and 5 in the own store it is not
  // offered.
  return (
    <OnlinePickerPage
      title="申请要货-选择货品"
      trade="request"
      picker={picker}
      price={showsCost ? 'costPrice' : undefined}
      partnerId={supplier?.bindUserId}
      first={20}
      bar={<ChoiceBar label="供应商" text={supplier?.supplierName ?? '请选择供应商'} onClick={picker.chooseSupplier} />}
      onFilter={filter => picker.loadSearchGoods(supplier, { filter })}
      stockTexts={({ goodsQuantity, mineGoodsQuantity, packageUnit: unit }) => [
        words`对方库存 ${goodsQuantity ?? 0}${unit}`,
        words`库存 ${mineGoodsQuantity ?? 0}${unit}`,
      ]}
      offersPlus={row => row.goodsQuantity > 0}
    />
  )
}
