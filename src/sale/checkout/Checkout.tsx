import { Button } from 'antd-mobile'
import { type ReactNode, useEffect, useState } from 'react'
import { accountKeys } from '../../account/keys'
import { forgetGiftGoods } from '../../cart/keys'
import { AddGoodsButton, PartnerButton } from '../../cart/OrderLine'
import { useOrderScan } from '../../cart/useOrderScan'
import { device } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { decimal } from '../../core/values/money'
import { goodsKeys } from '../../goods/keys'
import { scannedPiece } from '../../goods/scan/traceCode'
import { isUnchosen } from '../../members/buyer'
import { withAccountNow } from '../../members/withAccountNow'
import { OrderColumns } from '../../money/MoneyBlock'
import { tellNotOpened } from '../../money/usePayWays'
import { defaultWarehouse } from '../../stock/warehouses'
import { ScanButton } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { uiKeys } from '../../ui/keys'
import { MoreMenu } from '../../ui/MoreMenu'
import { Page } from '../../ui/Page'
import { useWide } from '../../ui/useWide'
import { useApplication } from '../application/useApplication'
import { saleDrafts, saleKeys } from '../keys'
import { giveUpSale } from '../leaving'
import { askSaleLine } from '../lineDialog'
import { NotePanel } from '../note/NotePanel'
import { givesAdvice } from '../note/note'
import { useNote } from '../note/useNote'
import { brokenOffSale } from '../payment/keptPayment'
import type { Sale } from '../payment/order'
import { isOwnPayment, PaymentFirst } from '../payment/PaymentFirst'
import type { SaleProfile } from '../profile'
import type { CartLine } from '../records'
import { BuyerButton } from './BuyerButton'
import { CheckoutTour } from './CheckoutTour'
import { editLine, leftCheckout, openCheckout, renewBuyer, resumeCheckout, setOnlinePayType } from './checkoutEvents'
import type { CheckoutState } from './checkoutState'
import { InSale } from './InSale'
import { lineEdits } from './lineEdits'
import { MoneyPanel, SalePayBar } from './MoneyPanel'
import { SaleDetails } from './SaleDetails'
import { SaleLines } from './SaleLines'
import { signedInSalesman } from './salesman'
import { useCustomerDisplay } from './useCustomerDisplay'
import { useTill } from './useTill'

interface Props {
  profile: SaleProfile
  /** What is said of the buyer in place of his balance, and what stands below him. */
  buyerNote?(buyer: CheckoutState['buyer']): string
  children?: ReactNode
}

/** The last page of a counter sale. A payment of another kind that was broken off comes first. */
export function Checkout({ profile, ...aboutBuyer }: Props) {
  if (uiKeys.isGuide.get()) return <CheckoutTour profile={profile} />
  return (
    <PaymentFirst unless={sale => isOwnPayment(sale, profile.pages.checkout, profile.flow)}>
      <InSale profile={profile}>
        <Till profile={profile} {...aboutBuyer} />
      </InSale>
    </PaymentFirst>
  )
}

/** What is sold, to whom, and the money for it. */
function Till({ profile, buyerNote, children }: Props) {
  const { pages, checkout } = profile
  const [state, change] = useCheckout(profile)
  const { lines, gifts, buyer, prices } = state
  const note = useNote(state, edit => change(now => ({ ...now, ...edit(now) })), noteRules(profile))
  const application = useApplication(checkout.recordsCrops, state, note)
  const isWide = useWide()
  const { totals, details, payment } = useTill(profile, state, change, { note: note?.forOrder, application })
  useCustomerDisplay(state, totals, checkout.usesCounterDevices)

  // The register is asked anew on each visit, and what it has not answered for is missing in order and receipt.
  const isNoteComing = note?.isAsking && givesAdvice(state)

  /** The cart has one warehouse, and so have its gifts. */
  const wareHouseId = lines[0]?.wareHouseId || defaultWarehouse()?.id
  const returnToPicker = (scan?: { rgNum: string; label?: string }) =>
    open(pages.picker, { type: 'popup', CK: lines.length ? wareHouseId : undefined, ...scan })

  useOrderScan(
    async (code, text) => returnToPicker(await scannedPiece(code, text)),
    // A payment under way keeps the page, even when its code is scanned twice.
    code => payment.takePaymentCode(code) || payment.pending,
  )

  async function chooseOnlinePayType(way: CheckoutState['onlinePayType']) {
    const terminal = device() === 'paymentTerminal'
    change(now => setOnlinePayType(now, way, { inPart: terminal }))
    if (way === '现金' || terminal || payment.takesPaymentCodes) return
    await tellNotOpened()
    change(now => setOnlinePayType(now, '现金'))
  }

  async function editCartLine(line: CartLine) {
    const changed = await askSaleLine(line, profile.lines, 'checkout', prices.line)
    if (changed) change(now => editLine(now, { ...line, ...changed }))
  }

  const openGiftForm = ({ id }: CartLine) => {
    forgetGiftGoods()
    open(pages.giftForm, { id, wareHouseId })
  }

  return (
    <Page
      title={`${profile.name}收银`}
      actions={
        <>
          <ScanButton />
          <MoreMenu actions={[{ text: '放弃订单', onClick: () => giveUpSale(profile) }]} />
        </>
      }
      foot={
        <SalePayBar state={state} totals={totals} change={change} onCollection={chooseOnlinePayType}>
          <Button color="primary" size="large" loading={payment.pending || isNoteComing} onClick={payment.submitOrder}>
            提交订单
          </Button>
        </SalePayBar>
      }
    >
      <OrderColumns
        goods={
          <>
            <BuyerButton
              buyer={buyer}
              isNeeded={checkout.needsBuyer}
              note={buyerNote}
              onClick={() => open(pages.buyer, { type: 'popup' })}
            />
            {children}
            <SaleLines
              {...{ lines, gifts, prices }}
              onEdit={editCartLine}
              onAddGift={openGiftForm}
              {...lineEdits(checkout, state, change, application)}
            />
            {lines.length === 0 && <EmptyPicture text="还没有商品" />}
            <AddGoodsButton onClick={() => returnToPicker()} />
            {application?.isAsked && (
              <PartnerButton name="施用作物" note={application.summary} onClick={() => application.askForCrops()} />
            )}
            {/* The money stays in sight: beside the note on a wide screen, above it on a phone. */}
            {note && isWide && <NotePanel note={note} />}
          </>
        }
      >
        <MoneyPanel
          movesNoAccount={checkout.movesNoAccount}
          dropsMinus={checkout.dropsMinus}
          {...{ state, totals, change }}
        />
        {note && !isWide && <NotePanel note={note} />}
        <SaleDetails {...details} />
      </OrderColumns>
      {payment.dialogs}
    </Page>
  )
}

function noteRules({ checkout, sellsPrescriptions }: SaleProfile) {
  const isPrescribed = sellsPrescriptions && saleKeys.isPrescriptionSale.get()
  const prescribed = isPrescribed ? saleKeys.prescriptionSaleRemark.get() : undefined
  return checkout.note && { firstUsage: checkout.note, prescribed }
}

/** The state of a checkout `InSale`, kept at every change for the pages beside it and for the way back. */
export function useCheckout(profile: SaleProfile) {
  const { keys, flow } = profile
  const [state, change] = useState(() => restoreCheckout(profile))
  const [typed] = useState(() => saleDrafts.saleTyped(flow.run()))
  useEffect(() => keys.cart.set(state.lines), [state.lines])
  useEffect(() => keys.gifts.set(state.gifts), [state.gifts])
  // The buyer of a payment that was broken off may have left his key since, and one's account may have been renewed.
  useEffect(() => {
    if (!isUnchosen(state.buyer)) keys.buyer.set(state.buyer)
  }, [state.buyer])
  const [wasLeft] = useState(() => Boolean(typed.get()) && !brokenOffSale(profile.pages.checkout))
  // He may have paid what he owed meanwhile, here or at another counter.
  useEffect(() => {
    if (!wasLeft || !state.buyer.id) return
    withAccountNow(state.buyer).then(buyer => {
      // The sale may be over by now.
      if (keys.buyer.get()?.id === buyer.id) change(sale => renewBuyer(sale, buyer))
    })
  }, [])
  useEffect(() => typed.set(leftCheckout(state)), [state])
  useEffect(() => {
    profile.checkout.onOpen?.()
  }, [])
  return [state, change] as const
}

/** Cart, gifts and buyer, with what was typed for them. A sale whose payment was broken off comes back as it stood. */
function restoreCheckout(profile: SaleProfile): CheckoutState {
  const { keys, pages, prices } = profile
  const brokenOff = brokenOffSale<Sale>(pages.checkout)
  if (brokenOff) return brokenOff.state
  const opened = openCheckout(
    {
      lines: keys.cart.get(),
      gifts: keys.gifts.get(),
      buyer: keys.buyer.get(),
      salesman: signedInSalesman(),
      yajinKg: goodsKeys.yajinKg.get() ?? false,
      myScore: decimal(accountKeys.myScore.get()).toNumber(),
    },
    prices,
  )
  const left = saleDrafts.saleTyped(profile.flow.run()).get()
  return left ? resumeCheckout(opened, left) : opened
}
