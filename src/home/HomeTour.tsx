import { Button } from 'antd-mobile'
import { useState } from 'react'
import type { MenuEntry } from '../account/records'
import { open } from '../core/address'
import { kept } from '../core/keys'
import { Guided, TourPage } from '../ui/Guide'
import { MenuChoice } from './MenuTile'
import { openEntry } from './openEntry'

/** The home page during a task of the beginner's tour: it points to where the task starts. */
export const HomeTour = ({ start }: { start: MenuEntry }) => (
  <TourPage title={kept.cookieUserInfo.get()?.storeName ?? ''}>
    <Guided>
      <MenuChoice id={start.id} name={start.name} hint={`点击${start.name}`} onClick={() => openEntry(start)} />
    </Guided>
  </TourPage>
)

/** Offers the tour until the user takes it or wants to hear no more of it. */
export function TourOffer() {
  const [answer, setAnswer] = useState(kept.isGuide.get())
  if (answer === false) return null
  function take() {
    kept.isGuide.set(true)
    open('guideContent')
  }
  function decline() {
    kept.isGuide.set(false)
    setAnswer(false)
  }
  return (
    <div className="home-tour card">
      <span>跟着新手教程练一遍</span>
      <Button size="small" fill="none" onClick={decline}>
        不用了
      </Button>
      <Button size="small" color="primary" onClick={take}>
        开始
      </Button>
    </div>
  )
}
