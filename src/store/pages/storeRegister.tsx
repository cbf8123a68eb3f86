/*
 * Lets a store register itself, or look up a registration it sent before and correct that. One
 * form holds everything: each section gets `fields` and writes through `change`, and a found
 * registration is put into the same form. Whether its `loaded` record has an id then decides
 * between adding and editing. Saving waits for look-ups, sends the body and looks the store up
 * again, so that the form shows what the server holds. Once `isLocked` says so, the fieldsets are
 * disabled, while the look-up stays usable.
 */
import { Button } from 'antd-mobile'
import { useEffect } from 'react'
import { replace } from '../../core/navigation/address'
import { wait } from '../../core/navigation/visit'
import { $http, $record } from '../../core/servers/server'
import { publicAddress } from '../../core/servers/upload'
import { alert, loading, success, toast } from '../../core/tell'
import { Switch } from '../../ui/choices/Tick'
import { Field } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { registrationPictures } from '../../ui/pictures/intake'
import { PictureGroups } from '../../ui/pictures/PictureGroups'
import { registrationBody } from '../profile/bodies'
import { isLocked, registrationChecks } from '../profile/checks'
import { CompanyFields, ExpiryField, LicenceField, TextFields, TradeFields } from '../profile/fields'
import { pictureGroups, registrationForm } from '../profile/form'
import { PlaceFields } from '../profile/PlaceFields'
import { afterLookUps, type Editor, locate } from '../profile/profileWork'
import type { StoreRegistration } from '../profile/records'
import { useNewId } from '../useNewId'

/**
 * Has no id, so the form starts as one that was not found, and its first save goes to `AddVkTemp`.
 */
const blank = { employeesNumber: 0, registerMoney: 0, stockArea: 0, businessArea: 0 }

/**
 * The comma after `Answer` is needed in a TSX file, where a bare `<Answer>` would be read as the
 * start of an element.
 */
const covered = <Answer,>(text: string, work: Promise<Answer>) => loading(work, { covered: true, text })

const leave = () => replace('login')

/** Finds an earlier registration by its licence number or its phone. */
async function getStoreInfo({ fields: { businessLicenseCode, contactInformation }, change }: Editor) {
  // Either of the two is enough, and both are sent as they stand. With neither, no request goes
  // out and the form stays as it is.
  if (!businessLicenseCode && !contactInformation) return toast('请输入农药经营许可证号或联系电话！')
  const url = '/Api/Erp/GetStoreInfoByBusinessLicenseCode'
  const data = { businessLicenseCode, storeManPhone: contactInformation }
  const found = await covered('查询中...', $record<StoreRegistration>({ url, data }))
  change(registrationForm(found))
  // Comes after the record was put in, because `locate` reports through the same `change`; the
  // other way round the record would overwrite what it found. A record without an address is
  // looked up as an empty text.
  locate(found.address ?? '', change)
}

/** In the regional edition a store without an account registers itself, and corrects that until it was reviewed. */
export default function RegisterStore() {
  const newId = useNewId()
  const form = useForm(registrationForm(blank))
  const isFound = Boolean(form.fields?.loaded.id)
  // Runs once when the page appears. It asks `newest()` because the closure would only know the
  // fields of the first render, and a place that was already found must not give way to the
  // starting one.
  useEffect(() => {
    if (!form.newest()?.foundAs) locate('Veskar省', form.change)
  }, [])

  // Sends the fields that `afterLookUps` returns, not those of the render, and uses the same ones
  // to look the store up afterwards. If the request fails, neither the success message nor the
  // second look-up follows.
  async function save() {
    const fields = await afterLookUps(form)
    const url = `/Api/Erp/${isFound ? 'EditVkTempStoreInfo' : 'AddVkTemp'}`
    const { msg } = await covered('操作中...', $http({ url, data: registrationBody(fields, newId) }))
    success(msg || '操作成功')
    // The register takes a moment before it tells what it was given.
    await wait(500)
    // Brings the id of a new registration into the form, which turns the button from 注册 to 修改 and
    // sends the next save to `EditVkTempStoreInfo` instead of adding once more.
    await getStoreInfo({ fields, change: form.change })
  }

  return (
    <FormPage
      title="门店注册"
      onBack={leave}
      form={form}
      checks={registrationChecks}
      save={save}
      ok={isFound ? '修改' : '注册'}
    >
      {(fields, change) => (
        <div className="form-sections store-form">
          <div>
            <LookUp fields={fields} change={change} />
            <Licence fields={fields} change={change} />
          </div>
          <Papers fields={fields} change={change} />
        </div>
      )}
    </FormPage>
  )
}

function LookUp(editor: Editor) {
  const { id, reviewContent } = editor.fields.loaded
  return (
    <section className="card field-with-button">
      {id ? (
        <>
          审核状态：{isLocked(editor.fields) ? '已审核' : '待审核'}
          <Button
            fill="none"
            color="primary"
            onClick={() => alert(reviewContent || '暂无审核详情', '审核详情', '确认')}
          >
            审核详情
          </Button>
        </>
      ) : null}
      <span className="soft">已提交过注册？填写许可证号或联系方式后查询</span>
      <Button
        fill="none"
        color="primary"
        // Keeps the focus in the licence field. As that loses it, it asks a question, which would lie over this button
        // before the tap has counted.
        onMouseDown={event => event.preventDefault()}
        onClick={() => void getStoreInfo(editor)}
      >
        查询
      </Button>
    </section>
  )
}

function Licence(editor: Editor) {
  const { fields, change } = editor

  // Runs when the licence field reports a new number. Only an answer of exactly `true` counts as
  // known; the store then has to confirm the message before it is taken to the login.
  async function refuseKnownStore() {
    const { businessLicenseCode } = fields
    if (!businessLicenseCode) return
    const url = '/Api/Erp/GetStoreByBusinessLicenseCode'
    const { data } = await covered('查询中...', $http({ url, data: { businessLicenseCode } }))
    if (data === true) alert('当前经营许可证号已存在，请联系客服！', '提示', '确认').then(leave)
  }

  /** A store without a licence gets a number from the server. */
  async function switchLicence(hasCode: boolean) {
    // Turned before the request, so that the switch answers at once and the expiry field goes
    // away. Should the request fail, the switch stays off and the number stays as it was.
    change({ hasCode })
    if (!hasCode) change({ businessLicenseCode: await $record<string>({ url: '/Api/Erp/GetLSBusinessLicenseCode' }) })
  }

  return (
    <>
      <fieldset className="card" disabled={isLocked(fields)}>
        <Field label="有经营许可证">
          <Switch checked={fields.hasCode} onChange={on => void switchLicence(on)} />
        </Field>
        <LicenceField {...editor} onNewNumber={refuseKnownStore} />
        {fields.hasCode && <ExpiryField {...editor} />}
        <TextFields names={['contactInformation']} {...editor} />
        <TradeFields saleTypes={[1, 2, 4, 3]} {...editor} />
      </fieldset>
      <fieldset className="card" disabled={isLocked(fields)}>
        <PlaceFields {...editor} zoom={12} addressLength={30} />
      </fieldset>
    </>
  )
}

function Papers(editor: Editor) {
  const { fields, change } = editor
  return (
    <div>
      <fieldset className="card" disabled={isLocked(fields)}>
        <h2>
          证件图片 <span className="alarm">*</span>
        </h2>
        <PictureGroups
          groups={pictureGroups}
          intake={registrationPictures}
          addressOf={publicAddress}
          value={fields.pictures}
          onChange={pictures => {
            // Adding and removing both arrive here, so the lengths are compared before the change:
            // going from 2 pictures to 3 is told as an upload, going from 3 to 2 passes silently.
            if (pictures.length > fields.pictures.length) success('上传成功')
            change({ pictures })
          }}
        />
      </fieldset>
      <fieldset className="card" disabled={isLocked(fields)}>
        <h2>基础信息(非必填项)</h2>
        <TextFields names={['clinicNumber']} {...editor} />
        <CompanyFields {...editor} />
      </fieldset>
    </div>
  )
}
