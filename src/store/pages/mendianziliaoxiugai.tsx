/*
 * Lets a store correct its saved profile. The record is turned into form fields with defaults for
 * what was never answered; look-ups and typing change those fields, and saving turns them back
 * into a request body. The original stays at hand as `fields.loaded`. Sign-in data decides whether
 * the region is locked and whether the internet question must be answered. The kept address is
 * removed after a save and written from the form when the user goes back.
 */
import { useEffect, useState } from 'react'
import { isChainHead } from '../../account/branches'
import { accountKeys } from '../../account/keys'
import type { StoreRecord } from '../../account/records'
import { complaint } from '../../core/input/checks'
import { back } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { Field } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { PictureGroups } from '../../ui/pictures/PictureGroups'
import { forgetAddress, keepAddress } from '../profile/addressKey'
import { editBody } from '../profile/bodies'
import { chainLines } from '../profile/chainLines'
import { editChecks, typingChecks } from '../profile/checks'
import { CompanyFields, ExpiryField, LicenceField, TextFields, TradeFields } from '../profile/fields'
import { formOf, neverSaid, pictureGroups, profileParts, type StoreForm } from '../profile/form'
import { StorePlace } from '../profile/PlaceFields'
import {
  afterLookUps,
  type Editor,
  getStore,
  lookUpLicence,
  passesOrEmpties,
  saveProfile,
  townOf,
} from '../profile/profileWork'
import { useSavedPictures } from '../useSavedPictures'

/** The region's policy: a store must say itself whether it trades on the internet. */
const mustStateInternet = () => accountKeys.findFuncControl.get()?.some(({ id }) => id === 'R_ERP_1034015')

/**
 * The later entries override those of `formOf`. For `isIntelnet` a saved true or false stays; an
 * unanswered one becomes false, except where the region demands an answer: there it stays
 * undefined, so that the form does not answer for the store. An empty display date falls back to
 * the form's own.
 */
function profileForm(store: StoreRecord): StoreForm {
  const form = formOf(store)
  return {
    ...form,
    pbLicenseExpirationDate: store.pbLicenseExpirationDateDisplay || form.pbLicenseExpirationDate,
    hasBaseStore: form.hasBaseStore ?? false,
    isIntelnet: form.isIntelnet ?? (mustStateInternet() ? undefined : false),
  }
}

/** The store corrects its profile. */
export default function EditStore() {
  const form = useForm({ load: getStore, fieldsOf: profileForm, ...profileParts })
  const [hasTyped, setTyped] = useState(false)
  // Worked out anew at each render, but only once a key has been released in the form, so a
  // freshly loaded profile is not met with a complaint. `hasTyped` never returns to false while
  // the page is mounted.
  const hindrance = hasTyped && form.fields ? complaint(typingChecks, form.fields) : undefined
  useSavedPictures(form.fields?.pictures)
  // The empty dependency list ties the request to mounting, not to each change of the form. Its
  // answer is not used.
  useEffect(() => {
    // Being on this list unlocks nothing here: the sign-in has said whether the region may change.
    $http({ url: '/Api/Store/AllowModifyStoreRegionList', lostMsg: '数据获取失败，请稍后重试' })
  }, [])

  // Look-ups may still be filling in fields, so the checks wait and judge the result, not the
  // fields of this render.
  const check = async () => passesOrEmpties(editChecks, { fields: await afterLookUps(form), change: form.change })

  async function save(fields: StoreForm) {
    // The town is spread last and therefore overrides the same fields of the form. If `townOf`
    // fails, nothing is sent.
    const body = editBody({ ...fields, ...(await townOf(fields)) }, isChainHead())
    await saveProfile('/api/Store/EditStoreInfo', body, '门店信息更新成功', fields.contactInformation)
    // Comes after the save, so a failed one leaves the kept address untouched.
    forgetAddress()
  }

  function leave() {
    // Keeps the address as it now stands in the form, unsaved changes included. If the record
    // never loaded, there is nothing to keep and the page just goes back.
    if (form.fields) keepAddress(form.fields, '')
    back()
  }

  return (
    <FormPage title="门店信息编辑" onBack={leave} {...{ form, check, save }} ok="保 存" hindrance={hindrance}>
      {(fields, change) => <Cards fields={fields} change={change} onKeyUp={() => setTyped(true)} />}
    </FormPage>
  )
}

/**
 * Key events bubble, so one handler on the wrapper hears every field, and taking `onKeyUp` out of
 * the props keeps it from being passed to the fields as well. Score and chain lines are read from
 * `fields.loaded`, so typing does not alter them. The platform field appears only while the store
 * is not marked as trading on the internet and `neverSaid` holds.
 */
function Cards({ onKeyUp, ...editor }: Editor & { onKeyUp(): void }) {
  const { fields, change } = editor
  // Only an explicit false locks the region; a missing value leaves it open. The lock has to reach
  // the look-up as well as the place fields: `levels` becomes Infinity instead of 1, and the note
  // explains the lock to the user.
  const isRegionLocked = accountKeys.isModifyRegion.get() === false
  const phone = accountKeys.storeManPhone.get() ?? ''
  return (
    <div className="form-sections store-form" onKeyUp={onKeyUp}>
      <div>
        <section className="card">
          <LicenceField
            {...editor}
            onNewNumber={() =>
              lookUpLicence(editor, { phone, levels: isRegionLocked ? Infinity : 1, locatesAlways: true })
            }
          />
          <ExpiryField {...editor} />
          <TextFields names={['contactInformation']} {...editor} />
          <TradeFields saleTypes={[1, 2, 4, 3]} placeholders={{ name: '请输入' }} {...editor} />
          <Field label="本店积分">{fields.loaded.score ?? 0}</Field>
        </section>
        <section className="card">
          <StorePlace
            {...editor}
            isRegionLocked={isRegionLocked}
            note={isRegionLocked ? '门店地区不能修改！如需修改，请联系客服。' : undefined}
          />
        </section>
        <section className="card">
          <h2>证件图片</h2>
          <PictureGroups groups={pictureGroups} value={fields.pictures} onChange={pictures => change({ pictures })} />
        </section>
      </div>
      <section className="card">
        <h2>基础信息</h2>
        <CompanyFields placeholders={{ faxNumber: '请输传真号' }} {...editor}>
          {!fields.isIntelnet && neverSaid(fields) && <TextFields names={['businessPlatform']} {...editor} />}
          {chainLines(fields.loaded, isChainHead()).map(([label, text]) => (
            <Field key={label} label={label}>
              {text}
            </Field>
          ))}
        </CompanyFields>
      </section>
    </div>
  )
}
