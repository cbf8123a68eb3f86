/*
 * Loads the unit for the programme in `profile` and shows its details read-only, with a map card
 * below once there is a position. The loaded unit is also kept through `keepAddress`. What was
 * kept is forgotten before a load begins and again on the way back, but not on the way to the
 * editor page.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { geocode, hasPosition, type Position } from '../../core/regions/geocoder'
import { regionText } from '../../core/regions/regionFields'
import { forgetAddress, keepAddress } from '../../store/profile/addressKey'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { PlaceMap } from '../../ui/PlaceMap'
import { useAnswer } from '../../ui/useAnswer'
import { getUnit, type UnitProfile } from './profiles'

/** The user's unit, to be read. */
export function UnitView({ profile }: { profile: UnitProfile }) {
  const [found, setFound] = useState<Position>()
  const record = useAnswer(async () => {
    forgetAddress()
    const unit = await getUnit(profile)
    keepAddress(unit)
    // Not awaited, so the details can show while the address is still being looked up. A unit
    // without an address keeps the position of its record.
    if (unit.address) geocode(unit.address).then(setFound)
    return unit
  })
  const unit = record.answer
  // The looked-up position wins over the one in the record. While the record loads, the empty
  // object stands in for both.
  const position = found ?? unit ?? {}

  function leave() {
    forgetAddress()
    back()
  }

  return (
    <Page
      title={`${profile.noun}信息`}
      onBack={leave}
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => open(profile.editorPage)}>
            编 辑
          </Button>
        </div>
      }
    >
      {unit ? (
        <Details
          lines={[
            ['单位名称', unit.name],
            ['法人代表', unit.legalPersonName],
            ['联系电话', unit.contactInformation],
            ['单位类型', '农资店'],
            unit.type === 1 && ['单位子类', '农资店'],
            ['单位地区', regionText(unit)],
            ['详细地址', unit.address],
            ['单位简介', unit.description || '--'],
          ]}
        />
      ) : (
        <MissingRecord loading={record} />
      )}
      {hasPosition(position) && (
        <div className="card">
          <PlaceMap position={position} text={unit?.address} zoom={13} />
        </div>
      )}
    </Page>
  )
}
