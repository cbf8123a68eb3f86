/*
 * Loads a unit's record into a form, merges in a draft that was laid aside, and sends the result
 * as a new unit or as an update. The address and its position travel together: the position is
 * looked up after loading if none belongs to the address yet, and once more on saving if the
 * address has changed since. Saving clears the kept address and map position, while leaving by the
 * way back drops the draft.
 */
import { Button, TextArea } from 'antd-mobile'
import { useEffect, useLayoutEffect, useState } from 'react'
import type { RecyclingPointRecord } from '../../account/records'
import { complaint } from '../../core/input/checks'
import { kept } from '../../core/keys'
import { back, getUrlParam } from '../../core/navigation/address'
import { ifSoon } from '../../core/navigation/visit'
import { geocode } from '../../core/regions/geocoder'
import { type RegionFields, regionText } from '../../core/regions/regionFields'
import { $http } from '../../core/servers/server'
import { alert, confirm, loading, lostMsg, passes, success, toast } from '../../core/tell'
import { merge } from '../../core/values/merge'
import { storeKeys } from '../../store/keys'
import { forgetAddress, keepAddress } from '../../store/profile/addressKey'
import { PlaceFields } from '../../store/profile/PlaceFields'
import { locate, NOT_LOCATED } from '../../store/profile/profileWork'
import { Field, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { useWayBack } from '../../ui/useWayBack'
import { forgetPictures } from '../pictures/useOrderPictures'
import { getUnit, type UnitProfile } from './profiles'
import {
  isVague,
  restoredForm,
  snapshotOf,
  typingChecks,
  type UnitForm,
  type UnitSnapshot,
  unitBody,
  unitChecks,
  unitForm,
  unitParts,
} from './unit'

/** The tap that saves has only just left the address, and the map has not followed it yet. A slow map holds nothing up. */
async function located(form: UnitForm): Promise<UnitForm> {
  // `foundAs` is the address to which the form's position belongs. While it equals `address`, no
  // lookup is made.
  const { address, foundAs } = form
  const position = address !== foundAs && (await loading(ifSoon(geocode(address)), { covered: true }))
  // Without a position, because none was sought or none came in time, the form goes on unchanged
  // and saving continues.
  return position ? { ...form, ...position, foundAs: address } : form
}

/**
 * A form that `isVague` finds wanting is not stored, and an earlier draft then stays as it was.
 * Otherwise the new draft replaces it, under the user's id.
 */
function layAside(form: UnitForm) {
  if (isVague(form)) return toast(NOT_LOCATED)
  storeKeys.addStoreInfo.set(snapshotOf(form, kept.userId.get()))
  toast('已暂存')
}

/** The user makes his store a unit of the programmes, or corrects that record. The menu finds it at its next check. */
export function UnitEditor({ profile }: { profile: UnitProfile }) {
  // Read once, so that the loaded record and the draft's base are built from the same parts, even
  // after `keepAddress` has stored another address.
  const [left] = useState(() => storeKeys.address.get()?.split('&&') ?? [])
  const fieldsOf = (unit: RecyclingPointRecord) => unitForm(unit, left)
  const form = useForm({ load: () => getUnit(profile), fieldsOf, ...unitParts })
  const [hasTyped, setTyped] = useState(false)
  // Stays silent until a key was released in the form, so that an incomplete record is not
  // complained of as soon as it loads.
  const hindrance = hasTyped && form.fields ? complaint(typingChecks, form.fields) : undefined
  // Runs on mounting and again when the fields first appear, before the screen is painted. Running
  // at each change would merge the draft over later typing.
  useLayoutEffect(() => {
    forgetPictures()
    const snapshot: UnitSnapshot | undefined = storeKeys.addStoreInfo.get()
    // What was typed since stands in the form already.
    if (!form.fields || !snapshot || getUrlParam('typed')) return
    // What was laid aside began with the record of that day.
    const base = unitForm(snapshot.storeDetail ?? {}, left)
    // With the base's own `loaded`, the draft does not count as having changed it, and the present
    // record's value can stand.
    const mine = { ...restoredForm(snapshot, left), loaded: base.loaded }
    form.change(merge({ base, mine, theirs: form.fields }, unitParts))
  }, [Boolean(form.fields)])
  useEffect(() => {
    // The layout effect has run before this one and may have merged a draft, so the fields of this
    // render can be out of date.
    const begun = form.newest()
    if (begun && !begun.foundAs) locate(begun.address, form.change)
  }, [form.fields?.loaded])

  const leave = useWayBack(async () => {
    const question = '暂存的内容将被清除，确定返回吗？'
    // Without a draft there is nothing to lose and no question. Declining keeps both the draft and
    // the page.
    if (storeKeys.addStoreInfo.get() && !(await confirm(question, { ok: '返回', destroys: true }))) return
    storeKeys.addStoreInfo.remove()
    back()
  })

  function takeRegion(region: RegionFields) {
    // The region's text replaces the whole address, so a street typed before is gone.
    form.change({ address: regionText(region) })
    keepAddress({}, regionText(region))
    if (!region.countyCode) toast(NOT_LOCATED)
  }

  async function save(fields: UnitForm) {
    if (!passes(unitChecks, fields, text => alert(text, ''))) return
    // Comes after the checks, so that a refused form costs no lookup.
    const data = unitBody(await located(fields))
    const url = `/Api/SWDepartment/${profile.isKnown.get() ? 'Update' : 'Add'}`
    await $http({ url, data, loading: 'covered', lostMsg })
    success('更新成功')
    // Reached once the call has gone through; if it throws, the kept address and position remain
    // for another try.
    forgetAddress()
    for (const key of [kept.BMAP_addr, kept.BMAP_lng, kept.BMAP_lat]) key.remove()
    back()
  }

  return (
    <FormPage title={`${profile.noun}信息编辑`} onBack={leave} form={form} save={save} hindrance={hindrance}>
      {(fields, change) => {
        const text = textFields(fields, change)
        // Key events bubble, so this one handler serves the inputs of both sections.
        return (
          <div className="form-sections" onKeyUp={() => setTyped(true)}>
            <section className="card">
              {text('legalPersonName', '法人代表 *', { placeholder: '请输入法人代表' })}
              {text('contactInformation', '联系电话 *', { placeholder: '请输入联系电话', inputMode: 'tel' })}
              {text('name', '单位名称 *', { placeholder: '请输入单位名称' })}
              <Field label="单位简介">
                <TextArea value={fields.description} onChange={description => change({ description })} />
              </Field>
            </section>
            <section className="card">
              <PlaceFields
                {...{ fields, change }}
                noun="单位"
                zoom={13}
                separator="/"
                mapSeparator=""
                onRegion={takeRegion}
                addressButton={
                  <Button fill="none" color="primary" size="small" onClick={() => layAside(fields)}>
                    暂存
                  </Button>
                }
              />
            </section>
          </div>
        )
      }}
    </FormPage>
  )
}
