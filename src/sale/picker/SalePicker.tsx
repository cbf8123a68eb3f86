/*
 * Puts the picker of a counter sale on screen and guards the ways in and out of it. `SalePicker`
 * chooses between the tour and the real stock, and places the latter behind `PaymentFirst`.
 * `StockPicker` creates the picker, hands it to `StockPage` and supplies what leaving and choosing
 * a prescription do. Leaving asks `quitSale` first and only then clears what the sale had kept.
 */
import { Button } from 'antd-mobile'
import { type ReactNode, useState } from 'react'
import { hasPage } from '../../account/menu'
import { usePicker } from '../../cart/usePicker'
import { back, getUrlParam, open } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { InFlow } from '../../ui/InFlow'
import { uiKeys } from '../../ui/keys'
import { endPrescriptionSale, forgetSale, quitSale } from '../leaving'
import { PaymentFirst } from '../payment/PaymentFirst'
import type { SaleProfile } from '../profile'
import { createSalePicker, type Picker, type PickerTerms } from './createSalePicker'
import { PickerTour } from './PickerTour'
import { StockPage } from './StockPage'

interface Props {
  profile: SaleProfile
  terms?: PickerTerms
  /** Stands above the search: what the terms let the clerk choose. */
  head?(picker: Picker): ReactNode
}

/** The first screen of a counter sale: the stock of one warehouse, and the cart that is filled from it. */
export function SalePicker({ profile, ...programme }: Props) {
  // The tour returns before `StockPicker` is mounted, so no real picker is created and no
  // `PaymentFirst` stands in its way.
  if (uiKeys.isGuide.get()) return <PickerTour profile={profile} />
  const picker = <StockPicker profile={profile} {...programme} />
  // Midway means that the buyer was chosen earlier or that the page was opened as a popup. Only
  // then is the picker drawn inside the profile's flow.
  const isMidway = profile.beginsWithBuyer || getUrlParam('type') === 'popup'
  return <PaymentFirst>{isMidway ? <InFlow flow={profile.flow}>{picker}</InFlow> : picker}</PaymentFirst>
}

function StockPicker({ profile, terms, head }: Props) {
  // `onPage` keeps the picker of the first render; with terms it is a copy whose `askForLine` does
  // nothing. `head` is given the picker itself.
  const picker = usePicker(redraw => createSalePicker(profile, redraw, terms))
  // In a programme a tap on a row asks for nothing.
  const [onPage] = useState(terms ? { ...picker, async askForLine() {} } : picker)

  async function leavePicker(go: () => void) {
    // When the clerk stays, nothing is cleared and `go` is not called. Otherwise the clearing
    // comes before `go`, so the next page does not open on the old sale. A popup's back tap skips
    // all this and just goes back.
    if (!(await quitSale(profile, picker.state().cart.length))) return
    if (profile.sellsPrescriptions) endPrescriptionSale()
    if (profile.beginsWithBuyer) forgetSale(profile)
    go()
  }

  // Either parameter in the address rules out the prescription button, even where the profile
  // sells prescriptions and the menu has the page.
  const isOrdinary = !getUrlParam('type') && !getUrlParam('isDoc')
  const offersPrescriptions = profile.sellsPrescriptions && isOrdinary && hasPage('prescriptionSale')

  async function choosePrescription() {
    // An empty cart has nothing to lose, so the question is skipped and the page opens at once.
    const isFree =
      picker.state().cart.length === 0 || (await confirm('选用处方后，已选商品将被处方用药替换，是否继续？'))
    if (isFree) open('prescriptionSale')
  }

  return (
    <StockPage
      title={`${profile.name}开单`}
      profile={profile}
      picker={onPage}
      head={head?.(picker)}
      listsSuitTags
      onBack={() => (getUrlParam('type') === 'popup' ? back() : leavePicker(() => back()))}
      leave={leavePicker}
      action={
        offersPrescriptions && (
          <Button size="small" fill="none" color="primary" onClick={choosePrescription}>
            处方
          </Button>
        )
      }
    />
  )
}
