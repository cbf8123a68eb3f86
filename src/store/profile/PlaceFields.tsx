import type { ReactNode } from 'react'
import { type RegionFields, regionText } from '../../core/regions/regionFields'
import { Field } from '../../ui/forms/Field'
import { RegionField } from '../../ui/forms/RegionField'
import { TextInput } from '../../ui/forms/TextInput'
import { PlaceMap } from '../../ui/PlaceMap'
import { keepAddress } from './addressKey'
import { addressIn, type Place } from './form'
import { businessLicenseNameOf } from './licenceName'
import { type Editor, locate } from './profileWork'

interface Props extends Editor<Place> {
  /** What lies there; a store unless it is said. */
  noun?: string
  zoom: number
  /** Stands between the region's names, where they are shown and looked for on the map. */
  separator?: string
  /** For a map that is asked otherwise. */
  mapSeparator?: string
  /** The most characters that the address takes. */
  addressLength?: number
  /** A warning below the region. */
  note?: string
  isRegionLocked?: boolean
  /** What else a chosen region brings about. */
  onRegion?(region: RegionFields): void
  /** Stands beside the address. */
  addressButton?: ReactNode
}

/** Region, detailed address, and the map that follows them. */
export function PlaceFields(props: Props) {
  const { fields, change, noun = '门店', zoom, separator, addressLength, note, isRegionLocked, onRegion } = props
  function takeRegion(region: RegionFields) {
    change({ ...region, address: addressIn(region) })
    locate(regionText(region, props.mapSeparator ?? separator), change)
    onRegion?.(region)
  }
  return (
    <>
      <RegionField
        label={`${noun}地区 *`}
        wide
        placeholder={`请选择${noun}地区`}
        disabled={isRegionLocked}
        separator={separator}
        value={fields}
        onChange={takeRegion}
      />
      {note && <p className="soft alarm">{note}</p>}
      <Field label="详细地址 *" wide>
        <span className={props.addressButton ? 'field-with-button' : undefined}>
          <TextInput
            placeholder="请填写详细地址"
            maxLength={addressLength}
            value={fields.address}
            onChange={address => change({ address })}
            onBlur={() => fields.address !== fields.foundAs && locate(fields.address, change)}
          />
          {props.addressButton}
        </span>
      </Field>
      {fields.foundAs && <PlaceMap position={fields} text={fields.foundAs} zoom={zoom} />}
    </>
  )
}

/** Region and address of a store that is signed in. The name of its licence follows the province. */
export const StorePlace = (props: Editor & Pick<Props, 'note' | 'isRegionLocked'>) => (
  <PlaceFields
    {...props}
    zoom={13}
    separator="/"
    addressLength={30}
    onRegion={region => {
      props.change({ businessLicenseName: businessLicenseNameOf(region.provinceCode) })
      keepAddress({}, regionText(region))
    }}
  />
)
