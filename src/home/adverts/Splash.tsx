/*
 * Lays the first advert of its place over the home page when the pause since the last one is over.
 * `Splash` holds the advert and `SplashLayer` the countdown; closing clears the advert, which
 * unmounts the layer and so stops its timer.
 */
import { CloseCircleOutline } from 'antd-mobile-icons'
import { useEffect, useState } from 'react'
import { host } from '../../core/host/host'
import { Collectors } from '../../core/servers/usage'
import { now, timeText } from '../../core/values/time'
import { useEscape } from '../../ui/useKeys'
import { homeKeys } from '../keys'
import { type Advert, isSplashDue, linkOf } from './adverts'
import { getAd } from './getAd'
import { linkHandel } from './linkHandel'
import './adverts.css'

const AdCode = 'ERPAppHomePopupEA03'

/** The advert that is laid over the home page once in a while, for four seconds. */
export function Splash() {
  const [advert, setAdvert] = useState<Advert>()
  useEffect(() => {
    getAd(AdCode).then(([first] = []) => {
      if (!first || !isSplashDue(homeKeys.splashAdTime.get(), now())) return
      Collectors.send('e_View_Popup_EA02', 'index', { AdPlanId: first.planId, AdCode })
      // The pause is counted from the showing, not from the closing, so a reload while the advert
      // is up does not bring it again.
      homeKeys.splashAdTime.set(timeText(now()))
      setAdvert(first)
    })
  }, [])
  return advert ? <SplashLayer advert={advert} onClose={() => setAdvert(undefined)} /> : null
}

function SplashLayer({ advert, onClose }: { advert: Advert; onClose(): void }) {
  const [count, setCount] = useState(5)
  useEscape(onClose)
  useEffect(() => {
    const timer = setInterval(() => setCount(earlier => earlier - 1), 1000)
    return () => clearInterval(timer)
  }, [])
  // The count starts at 5 and reaches 1 after four ticks, so the layer closes after about four
  // seconds. The interval itself knows no end and relies on `onClose` to unmount the layer.
  useEffect(() => {
    if (count <= 1) onClose()
  }, [count])

  function follow() {
    Collectors.send('e_btn_Popup_EA03', 'index', { AdPlanId: advert.planId, AdCode })
    linkHandel(linkOf(advert, host() !== undefined))
  }
  return (
    <div className="splash">
      <span>{count}s后自动关闭</span>
      <img role="link" src={advert.picture} alt="启动广告图" onClick={follow} />
      <button type="button" aria-label="关闭广告" onClick={onClose}>
        <CloseCircleOutline />
      </button>
    </div>
  )
}
