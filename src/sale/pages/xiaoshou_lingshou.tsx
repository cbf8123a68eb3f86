import { Button } from 'antd-mobile'
import { ScanningOutline } from 'antd-mobile-icons'
import { useEffect, useState } from 'react'
import { accountKeys } from '../../account/keys'
import { cartKeys } from '../../cart/keys'
import { AddGoodsButton, mayDeleteLine, PartnerButton } from '../../cart/OrderLine'
import type { GiftLine } from '../../cart/records'
import { open } from '../../core/address'
import { device, host, scan, useHostCallback } from '../../core/host'
import { decimal, toThousands } from '../../core/money'
import { serviceHotline } from '../../core/settings'
import { confirm } from '../../core/tell'
import { goodsKeys } from '../../goods/keys'
import { goodsTextOf } from '../../goods/scan/traceCode'
import { isAnonymous, linePrice } from '../../members/buyer'
import { OrderColumns } from '../../money/MoneyBlock'
import { usePrintSwitch } from '../../receipts/usePrintSwitch'
import { defaultWarehouse } from '../../stock/warehouses'
import { useDocumentClock } from '../../ui/DocumentTime'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { uiKeys } from '../../ui/keys'
import { MoreMenu } from '../../ui/MoreMenu'
import { Page } from '../../ui/Page'
import type { CheckoutState } from '../checkout/checkout'
import {
  deleteGift,
  deleteLine,
  editGift,
  editLine,
  offerOnline,
  openCheckout,
  payInFull,
  setOnlinePayType,
} from '../checkout/checkoutEvents'
import { openGiftDialog } from '../checkout/giftDialog'
import { MoneyPanel, SalePayBar } from '../checkout/MoneyPanel'
import { CheckoutTour } from '../checkout/RetailTour'
import { SaleDetails } from '../checkout/SaleDetails'
import { SaleLines } from '../checkout/SaleLines'
import { signedInSalesman } from '../checkout/salesman'
import { calculatemoney } from '../checkout/totals'
import { useCustomerDisplay } from '../checkout/useCustomerDisplay'
import { openPayment, saleKeys } from '../keys'
import { clearSeesionItemAndJump } from '../leaving'
import { openLineDialog } from '../lineDialog'
import { useSubmission } from '../payment/submission'
import type { CartLine } from '../records'

export default () => (uiKeys.isGuide.get() ? <CheckoutTour /> : <RetailCheckout />)

/** The counter's till: what is sold, to whom, and the money for it. */
function RetailCheckout() {
  const [state, change] = useState(loadSelctData)
  const [prints, switchReceiptPrint] = usePrintSwitch(saleKeys.saleOrderPrintShow)
  const [opensCashBox, setOpensCashBox] = useState(false)
  const clock = useDocumentClock()
  const totals = calculatemoney(state)
  const { lines, gifts, buyer, salesman } = state

  useEffect(() => saleKeys.xs_ls_gwc.set(lines), [lines])
  useEffect(() => cartKeys.xs_ls_zp.set(gifts), [gifts])
  useEffect(() => saleKeys.xs_yw_memeber.set(salesman), [salesman])
  useCustomerDisplay(state, totals)

  const submission = useSubmission({
    state,
    totals,
    orderTime: () => clock.orderTime,
    printsReceipt: prints,
    opensCashBox,
    payInFull: () => change(payInFull),
    offerOnline: () => change(offerOnline),
    returnToCash: () => change(now => setOnlinePayType(now, '现金')),
  })

  /** The cart has one warehouse, and so have its gifts. */
  const wareHouseId = lines[0]?.wareHouseId || defaultWarehouse()?.id
  const returnToRetailPicker = (rgNum?: string) =>
    open('xiaoshou_lingshou_xzhp', { type: 'popup', CK: lines.length ? wareHouseId : undefined, rgNum })

  useHostCallback('getcode', async (code, text) => {
    // A payment under way keeps the page, even when its code is scanned twice.
    if (submission.takePaymentCode(code) || submission.pending) return
    returnToRetailPicker(await goodsTextOf(code, text))
  })

  async function chooseOnlinePayType(way: CheckoutState['onlinePayType']) {
    const terminal = device() === 'paymentTerminal'
    change(now => setOnlinePayType(now, way, { terminal }))
    if (way === '现金' || terminal || submission.hasPayWays) return
    const bridge = host()
    const text = '您还未开通在线收款功能，如有需要，请联系客服工作人员申请开通！'
    if ((await confirm(text, { ok: '联系客服' })) && bridge) bridge.phoneCall?.(serviceHotline)
    else change(now => setOnlinePayType(now, '现金'))
  }

  async function editCartLine(line: CartLine) {
    const changed = await openLineDialog(line, 'checkout', linePrice(buyer))
    if (changed) change(now => editLine(now, { ...line, ...changed }))
  }
  async function editGiftLine(gift: GiftLine) {
    const edited = await openGiftDialog(gift, lines)
    if (edited) change(now => editGift(now, edited))
  }

  async function deleteCartLine(line: CartLine) {
    if (await mayDeleteLine(line.goodsName, line.specifications)) change(now => deleteLine(now, line))
  }
  async function deleteGiftLine(gift: GiftLine) {
    if (await mayDeleteLine(gift.goodsName, gift.specifications)) change(now => deleteGift(now, gift))
  }

  const openGiftForm = ({ id }: CartLine) => open('xiaoshou_lingshou_addZengPing', { id, wareHouseId })

  return (
    <Page
      title="零售收银"
      actions={
        <>
          <button type="button" className="icon-button" aria-label="扫码" onClick={scan}>
            <ScanningOutline />
          </button>
          <MoreMenu actions={[{ text: '放弃订单', onClick: clearSeesionItemAndJump }]} />
        </>
      }
      foot={
        <SalePayBar state={state} totals={totals} change={change} onCollection={chooseOnlinePayType}>
          <Button color="primary" size="large" loading={submission.pending} onClick={submission.submitRetailSale}>
            提交订单
          </Button>
        </SalePayBar>
      }
    >
      <OrderColumns
        goods={
          <>
            <PartnerButton
              name={buyer.memberName}
              note={!isAnonymous(buyer) && `余额 ${toThousands(buyer.accountAmount)} 元`}
              onClick={() => open('xiaoshou_lingshou_xzhy')}
            />
            <SaleLines
              {...{ lines, gifts, buyer }}
              onEdit={editCartLine}
              onDelete={deleteCartLine}
              onAddGift={openGiftForm}
              onEditGift={editGiftLine}
              onDeleteGift={deleteGiftLine}
            />
            {lines.length === 0 && <EmptyPicture text="还没有商品" />}
            <AddGoodsButton onClick={() => returnToRetailPicker()} />
          </>
        }
      >
        <MoneyPanel state={state} totals={totals} change={change} />
        <SaleDetails
          salesman={salesman}
          remark={state.remark}
          clock={clock}
          change={edited => change(now => ({ ...now, ...edited }))}
          prints={prints}
          onPrints={switchReceiptPrint}
          opensCashBox={opensCashBox}
          onCashBox={setOpensCashBox}
        />
      </OrderColumns>
      {submission.dialogs}
    </Page>
  )
}

/**
 * What was selected on the pages before: cart, gifts and buyer. Everything else starts anew with each
 * visit. But a sale whose payment was broken off comes back as it stood.
 */
function loadSelctData(): CheckoutState {
  const brokenOff = openPayment().get()?.sale.state
  if (brokenOff) {
    saleKeys.xs_ls_memeber.set(brokenOff.buyer)
    return brokenOff
  }
  return openCheckout({
    lines: saleKeys.xs_ls_gwc.get(),
    gifts: cartKeys.xs_ls_zp.get(),
    buyer: saleKeys.xs_ls_memeber.get(),
    salesman: signedInSalesman(),
    yajinKg: goodsKeys.yajinKg.get() ?? false,
    myScore: decimal(accountKeys.myScore.get()).toNumber(),
  })
}
