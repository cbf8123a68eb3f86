/*
 * Books the transfer of the picked goods to the branch that the picker stored. The shared order
 * screen does the work; this page gives it the wording, the address, the branch in the shape of a
 * supplier, and the request.
 */
import { useState } from 'react'
import { purchaseReturnFlow } from '../../documents/keys'
import { ReturnOrder } from '../../documents/purchaseReturns/ReturnOrder'
import { Details } from '../../ui/Details'
import { InFlow } from '../../ui/InFlow'
import { onlineKeys } from '../keys'
import { useOutgoingOrder } from '../outgoing/profiles'
import { transferRequest } from '../outgoing/request'

export default () => (
  <InFlow flow={purchaseReturnFlow}>
    <Transfer />
  </InFlow>
)

/** The last step of a transfer to another branch, which the head of the chain has to confirm. */
function Transfer() {
  // Read once and held in state: `forget` removes the key, while the details and the request still
  // use the branch.
  const [branch] = useState(onlineKeys.chooseBranch.get)
  const common = useOutgoingOrder('调货价', '调货小票')
  // The record of a branch carries no balance, so the partner's account is given as 0.
  return (
    <ReturnOrder
      {...common}
      title="申请调货"
      picker="applyDepoly"
      url="/Api/OrderOnline/OnLineTransferGoods"
      wording={{ noun: '调货', method: '付款方式', cash: '现金付款', noPartnerMsg: '请选择接收连锁店' }}
      partner={
        branch && {
          id: branch.id,
          supplierName: branch.bindStoreName ?? '',
          phone: branch.phoneNumber,
          accountAmount: 0,
        }
      }
      request={(lines, terms) => transferRequest(lines, terms, branch!)}
    >
      <Details
        lines={[
          ['接收店铺：', branch?.bindStoreName],
          ['电话：', branch?.phoneNumber],
        ]}
      />
    </ReturnOrder>
  )
}
