/*
 * Lets the user set the county by picking it or by taking the device's position. Both ways change
 * a place held by this page, and saving writes it to the stored location, so leaving otherwise
 * changes nothing.
 */
import { Button } from 'antd-mobile'
import { EnvironmentOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { host } from '../../core/host/host'
import { back } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { pickCounty } from '../../ui/choices/pickCounty'
import { ChoiceField } from '../../ui/forms/Field'
import { Page } from '../../ui/Page'
import { keptLocation, locate, placeText, regionIdOf, UNLOCATED } from '../shops/location'

/** The county whose shops are offered. A picked one counts once it is saved. */
export default function ChooseLocation() {
  const [place, setPlace] = useState(keptLocation.get)
  // placeText is passed as the initial function and so runs without a place, giving the text shown
  // for none.
  const [placeholder, setPlaceholder] = useState(placeText)

  async function openArea() {
    const picked = await pickCounty(regionIdOf(place), '请选至最后一级')
    // A picker closed without a choice leaves the place as it was.
    if (!picked) return
    // Names are taken by position: picked regions A, B, C become adminArea A, locality B,
    // subLocality C.
    const [adminArea, locality, subLocality] = picked.map(region => region.regionName)
    setPlace({ adminArea, locality, subLocality })
  }

  function takeDevicePlace() {
    const found = locate()
    // A failed search also clears the place shown before, which brings the placeholder into view.
    // Saving then leaves the stored location untouched.
    setPlace(found)
    if (!found) setPlaceholder(UNLOCATED)
  }

  function save() {
    if (place) keptLocation.set(place)
    back()
  }

  return (
    <Page title="选择位置" actions={<TitleButton onClick={save}>保存</TitleButton>}>
      <div className="card narrow">
        <ChoiceField
          wide
          label="所在地区"
          placeholder={placeholder}
          text={place && placeText(place)}
          onClick={openArea}
        />
        {host() && (
          <Button block fill="none" color="primary" onClick={takeDevicePlace}>
            <EnvironmentOutline /> 使用当前定位
          </Button>
        )}
      </div>
    </Page>
  )
}
