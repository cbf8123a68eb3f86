/*
 * Adds or edits one training certificate in a single form, and the id in the address decides
 * which. With an id the record is loaded and turned into fields by `certificateOf`; without one
 * the same function makes the empty fields, so both ways share one shape. Saving builds one kind
 * of body for both, sends it to its own address, tells of the success and goes back.
 */
import { Fragment } from 'react'
import { kept } from '../../core/keys'
import { back, getUrlParam } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import { $http } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { dateText, now } from '../../core/values/time'
import { pickTime } from '../../ui/choices/pickTime'
import { ChoiceField, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { PictureGroups } from '../../ui/pictures/PictureGroups'
import {
  type Certificate,
  certificateBody,
  certificateChecks,
  certificateLabels,
  certificateLists,
  certificateOf,
  certificatePictures,
  certificateTexts,
} from '../certificates/certificate'
import { getCertificate } from '../certificates/getCertificate'
import { useSavedPictures } from '../useSavedPictures'

/**
 * Only puts the star on the labels. What is really refused is decided by `certificateChecks`, so
 * the two have to be changed together.
 */
const required = ['userName', 'issuingAuthority', 'contactInformation']
const labelOf = (name: keyof typeof certificateLabels) =>
  certificateLabels[name] + (required.includes(name) ? ' *' : '')

/** Adds a training certificate, or edits the one of the argument `id`. */
export default function EditCertificate() {
  // An empty id gets past `??` but fails the truth tests below, so it counts as adding.
  const id = getUrlParam('id') ?? undefined
  const form = useForm(
    id ? { load: () => getCertificate(id), fieldsOf: certificateOf, lists: certificateLists } : certificateOf({}),
  )
  // `form.fields` can be missing while the record is being loaded, hence the question mark.
  useSavedPictures(form.fields?.pictures)

  // Offers days from 1 February ten years back up to today: in 2026 the earliest is `2016-02-01`.
  // If the picker returns no day, the old one stays.
  async function chooseDay(value: string) {
    const earliest = `${now().getUTCFullYear() - 10}-02-01`
    const issueDate = await pickTime({ title: '发证日期', value, earliest, latest: dateText(now()) })
    if (issueDate) form.change({ issueDate })
  }

  // Both requests are awaited, so a failing one throws past the success message and the way back,
  // and the form stays open with what was typed.
  async function save(fields: Certificate) {
    const data = certificateBody(fields, id, kept.cookieUserInfo.get()?.storeId)
    if (id) await $http({ url: '/Api/StoreTrainProve/Modify', data, loading: 'covered', lostMsg })
    else
      await create({
        name: `${fields.userName}的培训证明`,
        url: '/Api/StoreTrainProve/Add',
        data,
        about: fields.userName,
        finish: back,
      })
    success('操作成功')
    back()
  }

  const ok = id ? '编辑' : '新增'
  return (
    <FormPage title={`${ok}培训证明`} form={form} checks={certificateChecks} save={save} ok={ok}>
      {(fields, change) => (
        <>
          <div className="card narrow">
            {certificateTexts.map(name => (
              <Fragment key={name}>
                {textFields(fields, change)(name, labelOf(name), { placeholder: `请输入${certificateLabels[name]}` })}
              </Fragment>
            ))}
            <ChoiceField
              label="发证日期 *"
              text={fields.issueDate}
              placeholder="请选择发证日期"
              onClick={() => chooseDay(fields.issueDate)}
            />
            <PictureGroups
              groups={[certificatePictures]}
              value={fields.pictures}
              onChange={pictures => change({ pictures })}
            />
          </div>
        </>
      )}
    </FormPage>
  )
}
