/*
 * Lists the members who may buy without markup and opens a sale for the one who is tapped. The URL
 * parameter type tells two visits apart: with popup the checkout is asking for a buyer while its
 * sale goes on, otherwise a sale is being started. A pick either resumes the lines left for the
 * same member or, once the old order is given up, removes the crop, begins a sale and stores the
 * buyer before the picker opens.
 */
import { Button } from 'antd-mobile'
import { quitOrders } from '../../cart/quitOrders'
import { back, getUrlParam, open, openOrReturn, returnTo } from '../../core/navigation/address'
import { lostMsg } from '../../core/tell'
import { toThousands } from '../../core/values/money'
import { useCardReader } from '../../members/form/useCardReader'
import { BuyerRow } from '../../members/MemberPick'
import type { MemberRecord } from '../../members/records'
import { AddMemberButton } from '../../members/SaleMemberPicker'
import { BuyerTour } from '../../sale/checkout/CheckoutTour'
import { beginSale, forgetSale, isTakenOver } from '../../sale/leaving'
import { PaymentFirst } from '../../sale/payment/PaymentFirst'
import { retail } from '../../sale/profile'
import { Balance } from '../../ui/Balance'
import { uiKeys } from '../../ui/keys'
import { PagedList } from '../../ui/lists/PagedList'
import { SearchLine, searchedBy } from '../../ui/lists/SearchLine'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { zeroKeys } from '../keys'
import type { MaskedMember } from '../records'
import { allowanceLeft } from '../sale/allowance'
import { maskedMember } from '../sale/maskedMember'
import { zeroMarkup } from '../sale/profile'

/** The first screen of a zero-markup sale: who buys. */
export default function ZeroMarkupBuyer() {
  if (uiKeys.isGuide.get()) return <BuyerTour profile={retail} />
  return (
    <PaymentFirst>
      <Buyers />
    </PaymentFirst>
  )
}

const { keys, pages } = zeroMarkup

/** Of the sale for the last buyer, which the device's back key may have left. */
const linesLeft = () => (isTakenOver(zeroMarkup) ? 0 : (keys.cart.get()?.length ?? 0))

/** The checkout asks here for its buyer, whose sale goes on until another one is chosen. */
const linesUnderWay = () => (getUrlParam('type') === 'popup' ? linesLeft() : 0)

/**
 * Lines left for the same member are kept, along with their crop. With three lines left, a popup
 * visit counts 3 and returns to the checkout, while a plain visit counts 0 and opens the picker.
 * For another member the same count goes to quitOrders, and a refusal there ends the pick with the
 * old sale untouched.
 */
async function pick(member: MaskedMember) {
  const count = linesUnderWay()
  if (linesLeft() > 0 && keys.buyer.get()?.id === member.id) {
    // The row comes from the list as it was just loaded, so it replaces the stored copy, whose
    // allowance and balance may be older.
    keys.buyer.set(member)
    return count > 0 ? openOrReturn(pages.checkout) : open(pages.picker)
  }
  // The crop of the buyer before is not his, nor are the goods for it.
  if (!(await quitOrders(count, '更换会员会清空已选商品，确定要放弃订单吗？'))) return
  zeroKeys.crop_info.remove()
  beginSale(zeroMarkup)
  // Written after beginSale, so that nothing done at the start of a sale can overwrite the new
  // buyer.
  keys.buyer.set(member)
  // His sale takes the place of the one that was given up, and ends on the list where that began.
  if (getUrlParam('type') === 'popup') returnTo(pages.picker)
  else open(pages.picker)
}

/**
 * A popup visit only goes back, because the sale at the checkout is still going on. A plain visit
 * gives up the sale and its crop id first, then returns to the menu.
 */
function leave() {
  if (getUrlParam('type') === 'popup') return back()
  forgetSale(zeroMarkup)
  zeroKeys.zeroPriceCropId.remove()
  openOrReturn('allMenu')
}

function Buyers() {
  const list = useServerList<MaskedMember, { memberName: string }>(
    '/Api/Member/GetZeroPriceSaleMemberList',
    { memberName: '' },
    {
      // The shorthand turns the parameter names into the field names of the request, so their
      // capitals matter.
      paging: (PageIndex, PageSize) => ({ PageIndex, PageSize }),
      // Members are converted as they arrive, so the rows on screen and the buyer that pick stores
      // have the same masked form.
      rowsOf: (members: MemberRecord[]) => members.map(maskedMember),
      lostMsg,
    },
  )
  // The number from the card goes into the one search field that also takes names and phones. A
  // card without a number asks for '', which is the first query again.
  const readCard = useCardReader(({ idCardNo = '' }) => list.ask({ memberName: idCardNo }))

  return (
    <Page
      title="零差价销售"
      onBack={leave}
      actions={<AddMemberButton />}
      head={
        <SearchLine placeholder="会员姓名、手机号、身份证号" {...searchedBy(list, 'memberName')}>
          {readCard && (
            <Button size="small" onClick={readCard}>
              读身份证
            </Button>
          )}
        </SearchLine>
      }
    >
      <PagedList list={list} idOf={member => member.id}>
        {member => (
          <BuyerRow member={member} onPick={() => pick(member)}>
            <b className="clip">{member.memberName}</b>
            <span className="soft">
              剩余额度 <span className="price">{toThousands(allowanceLeft(member))}</span>
            </span>
            <span className="soft number clip">{member.CopyphoneNumber ?? '未填写手机号'}</span>
            <span className="soft number">
              余额 <Balance amount={member.accountAmount} />
            </span>
            <span className="soft number">{member.CopyidCardNo}</span>
          </BuyerRow>
        )}
      </PagedList>
    </Page>
  )
}
