/*
 * Lets a user without a store enter one, sends it and signs the user in again. The form starts
 * from what is known of the user's unit, the user's own phone and pictures kept earlier. Saving
 * waits for running look-ups, checks, sends, and only then drops the kept address and renews the
 * sign-in. Going back ends the session instead of returning to an earlier page.
 */
import { useState } from 'react'
import { accountKeys } from '../../account/keys'
import type { StoreImage, StoreRecord } from '../../account/records'
import { keptLogin, loginByNewLand } from '../../account/signIn'
import { device } from '../../core/host/host'
import { kept } from '../../core/keys'
import { replace } from '../../core/navigation/address'
import { $http, orElse } from '../../core/servers/server'
import { startOver } from '../../core/session'
import { lostMsg, success } from '../../core/tell'
import { dateText, now } from '../../core/values/time'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { uiKeys } from '../../ui/keys'
import { PictureGroups } from '../../ui/pictures/PictureGroups'
import { forgetAddress } from '../profile/addressKey'
import { fillInBody } from '../profile/bodies'
import { fillInChecks } from '../profile/checks'
import { CompanyFields, ExpiryField, LicenceField, TextFields, TradeFields } from '../profile/fields'
import { newStoreForm, pictureGroups } from '../profile/form'
import { StorePlace } from '../profile/PlaceFields'
import { afterLookUps, askForHelp, type Editor, lookUpLicence, passesOrEmpties } from '../profile/profileWork'
import { useNewId } from '../useNewId'
import { useSavedPictures } from '../useSavedPictures'

/**
 * Uses `||`, so an empty store phone falls through to the manager's; with neither, the result is
 * an empty text, never undefined.
 */
function ownPhone() {
  const user = kept.cookieUserInfo.get()
  return user?.storePhone || user?.storeManPhone || ''
}

/** The store's menus come with a new sign-in. The sign-in page makes it by itself with what the host keeps. */
async function signInAgain() {
  const loginName = accountKeys.newLandLoginName.get()
  const password = keptLogin()?.password
  // The direct sign-in needs the payment terminal and both kept values; in any other case the user
  // goes to the sign-in page. If the direct way fails, `orElse` turns the reason into the page to
  // go to, with `login` as its fallback.
  if (device() === 'paymentTerminal' && loginName && password)
    await loginByNewLand(loginName, password).catch(reason => replace(orElse('login')(reason)))
  else replace('login')
}

function signOut() {
  forgetAddress()
  startOver()
}

/** A user without a store fills one in. */
export default function FillInStore() {
  const id = useNewId()
  // Read once, when the page mounts, so a later change of the key does not replace the pictures
  // the form started with.
  const [pictures] = useState(() => (uiKeys.uploadImg.get() ?? []) as StoreImage[])
  const form = useForm(async () => {
    // The unit is only a help: without an answer the form is built from undefined and the phone.
    // The kept pictures are spread last and win over any in the new form.
    const unit = await askForHelp<StoreRecord>('/Api/SWDepartment/GetByUserId')
    return { ...newStoreForm(unit?.data, ownPhone()), pictures }
  })
  // Until the form has loaded, the kept pictures stand in, so that the hook is not handed an empty
  // list in between.
  useSavedPictures(form.fields?.pictures ?? pictures)

  async function save() {
    // Uses the fields returned here, not `form.fields` of this render, which may lack what a
    // look-up has just filled in.
    const fields = await afterLookUps(form)
    // Today's date is taken at each attempt, so a page left open past midnight checks against the
    // new day. A refusal ends the save before anything is sent.
    if (!(await passesOrEmpties(fillInChecks(dateText(now())), { fields, change: form.change }))) return
    const data = fillInBody(fields, id, kept.cookieUserInfo.get()?.userId)
    await $http({ url: '/api/Store/Add', data, loading: 'covered', lostMsg })
    success('门店信息更新成功')
    // Reached only after the server has accepted the store; a failed request throws above and
    // leaves both the address and the session as they were.
    forgetAddress()
    await signInAgain()
  }

  return (
    <FormPage title="门店资料填写" onBack={signOut} form={form} save={save} ok="提 交">
      {(fields, change) => <Cards fields={fields} change={change} />}
    </FormPage>
  )
}

/**
 * Stands outside the page component on purpose: declared inside, it would be a new component type
 * at each render, and the inputs would be mounted anew and lose focus while typing.
 */
function Cards(editor: Editor) {
  const { fields, change } = editor
  return (
    <div className="form-sections store-form">
      <section className="card">
        <LicenceField {...editor} onNewNumber={() => lookUpLicence(editor, { phone: ownPhone(), levels: 3 })} />
        <TextFields names={['contactInformation']} {...editor} />
        <TradeFields saleTypes={[1, 2, 4]} {...editor} />
      </section>
      <div>
        <section className="card">
          <StorePlace {...editor} note="门店地址一旦提交则不能修改，请谨慎填写" />
        </section>
        <details className="card">
          <summary>基础信息(非必填项)</summary>
          <ExpiryField {...editor} />
          <CompanyFields {...editor} />
        </details>
        <details className="card">
          <summary>证件图片上传(非必填项)</summary>
          <PictureGroups groups={pictureGroups} value={fields.pictures} onChange={pictures => change({ pictures })} />
        </details>
      </div>
    </div>
  )
}
