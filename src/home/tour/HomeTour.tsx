import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import type { MenuEntry } from '../../account/records'
import { kept } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { openAddress } from '../../core/navigation/openAddress'
import { Guided, TourPage } from '../../ui/Guide'
import { uiKeys } from '../../ui/keys'
import { MenuChoice } from '../menu/MenuTile'

/** The home page during a task of the beginner's tour: it points to where the task starts. */
export const HomeTour = ({ start }: { start: MenuEntry }) => (
  <TourPage title={kept.cookieUserInfo.get()?.storeName ?? ''}>
    <Guided>
      <MenuChoice
        id={start.id}
        name={start.name}
        page={start.approute}
        appicon={start.appicon}
        hint={`点击${start.name}`}
        onClick={() => openAddress(start.approute)}
      />
    </Guided>
  </TourPage>
)

/** Offers the tour until the user takes it or wants to hear no more of it. */
export function TourOffer() {
  const [answer, setAnswer] = useState(uiKeys.isGuide.get())
  useEffect(() => {
    // Whoever is back here without a task has left the tour; the shop must not go on showing its examples.
    if (uiKeys.isGuide.get()) uiKeys.isGuide.remove()
  }, [])
  if (answer === false) return null
  function take() {
    uiKeys.isGuide.set(true)
    open('guideContent')
  }
  function decline() {
    uiKeys.isGuide.set(false)
    setAnswer(false)
  }
  return (
    <div className="home-tour card">
      <span>跟着新手教程练一遍</span>
      <Button size="small" fill="none" onClick={decline}>
        不用了
      </Button>
      <Button size="small" color="primary" fill="outline" onClick={take}>
        开始
      </Button>
    </div>
  )
}
