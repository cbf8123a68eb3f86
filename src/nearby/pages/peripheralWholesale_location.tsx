import { Button } from 'antd-mobile'
import { EnvironmentOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { host } from '../../core/host/host'
import { back } from '../../core/navigation/address'
import { toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { TitleButton } from '../../ui/buttons'
import { pickCounty } from '../../ui/choices/pickCounty'
import { ChoiceField } from '../../ui/forms/Field'
import { Page } from '../../ui/Page'
import { keptLocation, locate, regionIdOf } from '../shops/location'

/** The county whose shops are offered. A picked one counts once it is saved. */
export default function ChooseLocation() {
  const [place, setPlace] = useState(keptLocation.get)

  async function openArea() {
    const picked = await pickCounty(regionIdOf(place), '请选至最后一级')
    if (!picked) return
    const [adminArea, locality, subLocality] = picked.map(region => region.regionName)
    setPlace({ adminArea, locality, subLocality })
  }

  function takeDevicePlace() {
    const found = locate()
    if (found) setPlace(found)
    else toast('未能定位，请选择地区')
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
          placeholder="省 市 区"
          text={place ? words`${place.adminArea} ${place.locality} ${place.subLocality}` : ''}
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
