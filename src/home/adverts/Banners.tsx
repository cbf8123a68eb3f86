/*
 * Shows the home page's adverts as a looping carousel and reports their showing and the taps on
 * them. A single fetch on mounting decides whether the strip exists, and the outcome is kept in
 * `homeKeys` for the next layout.
 */
import { Swiper } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { host } from '../../core/host/host'
import { open } from '../../core/navigation/address'
import { wait } from '../../core/navigation/visit'
import { Collectors } from '../../core/servers/usage'
import { isProjectVk } from '../../core/settings'
import { homeKeys } from '../keys'
import { type Advert, linkOf, mallGoodsOf } from './adverts'
import { getAd } from './getAd'
import { linkHandel } from './linkHandel'
import './adverts.css'

const AdCode = 'ERPAppHomeBannerEA02'

/**
 * The adverts that pass on the home page. Their place is kept free beforehand, so that nothing moves when they
 * come, unless there were none last time.
 */
export function Banners() {
  // An unknown flag counts as yes: only a stored `false`, left by an empty answer, starts without
  // the place.
  const [hasPlace, setHasPlace] = useState(homeKeys.hasBanners.get() !== false)
  const [adverts, setAdverts] = useState<Advert[]>([])
  useEffect(() => {
    getAd(AdCode).then(async found => {
      // No answer differs from an empty list: the flag and the free place stay as they were.
      if (!found) return
      homeKeys.hasBanners.set(found.length > 0)
      setHasPlace(found.length > 0)
      setAdverts(found)
      await wait(1000)
      for (const { planId } of found) Collectors.send('e_View_Banner_EA02', 'index', { AdPlanId: planId, AdCode })
    })
  }, [])

  if (!hasPlace) return null
  return (
    <div className="banners">
      {adverts.length > 0 && (
        <Swiper loop autoplay autoplayInterval={5000} indicatorProps={{ color: 'white' }}>
          {adverts.map((advert, place) => (
            <Swiper.Item key={place} onClick={() => follow(advert)}>
              <img src={advert.picture} alt="广告" draggable={false} />
            </Swiper.Item>
          ))}
        </Swiper>
      )}
    </div>
  )
}

function follow(advert: Advert) {
  Collectors.send('e_btn_Banner_EA02', 'index', { AdPlanId: advert.planId, AdCode })
  const link = linkOf(advert, host() !== undefined)
  // When `isProjectVk` is set this is `false`, so even a link that names goods takes the general
  // way through `linkHandel`.
  const goodsId = !isProjectVk && mallGoodsOf(link)
  if (goodsId) open('erpShop', { goodsId })
  else linkHandel(link)
}
