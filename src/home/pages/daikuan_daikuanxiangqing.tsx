/*
 * Shows the loan product whose id stands in the page's address, with a button to apply for it.
 * Reading makes the request; read picks what is displayed from the record, and foot draws the
 * button.
 */
import { Button } from 'antd-mobile'
import { getUrlParam } from '../../core/navigation/address'
import { openAddress } from '../../core/navigation/openAddress'
import { toast } from '../../core/tell'
import { expiryOf } from '../information/loanDates'
import { Reading } from '../information/Reading'
import type { LoanProduct } from '../information/records'

export default () => (
  <Reading<LoanProduct>
    title="贷款产品详情"
    request={{
      url: '/Api/Advertising/QueryAdvertisingInfobyId',
      data: { isUpdateRead: true, advertisingInfoId: getUrlParam('id') },
    }}
    read={loan => ({
      heading: loan.advertisingName,
      time: expiryOf(loan),
      readings: loan.readCount,
      content: loan.advertisingContent,
    })}
    foot={loan => (
      <div className="page-buttons">
        <Button color="primary" onClick={() => apply(loan)}>
          立即贷款
        </Button>
      </div>
    )}
  />
)

/**
 * A product without an address is passed on as empty text. Any falsy answer from openAddress
 * brings the toast, so the tap gets a reply.
 */
function apply({ advertisingAddress }: LoanProduct) {
  if (!openAddress(advertisingAddress ?? '')) toast('该产品暂无可用的申请地址')
}
