/*
 * Publishes a new notice or edits a stored one, with the id in the address choosing between the
 * two. The form is filled from the store's profile and, when editing, from the loaded notice.
 * Media are uploaded at different moments: an edit uploads them in the check and writes the
 * resulting addresses back into the form, while a new notice uploads them during saving. Saving an
 * edit therefore relies on the check having run first. Both ways end with a success message and
 * the own notices.
 */
import { TextArea } from 'antd-mobile'
import { useState } from 'react'
import type { StoreRecord } from '../../account/records'
import { kept } from '../../core/keys'
import { back, getUrlParam } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import type { Request } from '../../core/servers/server'
import { loading, success } from '../../core/tell'
import { listOf } from '../../core/values/merge'
import { getStore } from '../../store/profile/profileWork'
import { TitleButton } from '../../ui/buttons'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { Field, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { MediaPicker } from '../MediaPicker'
import { MOST_CHARACTERS, type NoticeForm, noticeBody, noticeChecks, noticeForm } from '../notices/form'
import { type Medium, nameOf, sizeRefusal } from '../notices/media'
import { isSameId, typeOptions } from '../notices/notice'
import { ask, fail, getNotice, noticeUrl, toOwnNotices, uploadFiles } from '../notices/requests'
import type { BusinessDemandRecord } from '../records'

const EXAMPLE = '例：我需要100箱20%草铵膦，规格为1000g*50瓶/箱，近期急需，有该农药的老板请尽快联系我！'
const PHONE_NOTE =
  '为方便您一键拨打农资店主电话，需获取您本机手机号；联系方式仅用于农资店业务对接，不会用于广告推销、不共享第三方。'

/**
 * This and the next object must keep the same keys, since the editor destructures whichever
 * applies; a key missing from one would leave that text undefined.
 */
const publishing = {
  title: '发布商机',
  ok: '发布',
  busy: '发布中...',
  done: '发布成功',
  failed: '发布失败，请稍后重试',
}
const editing = { title: '编辑商机', ok: '保存', busy: '保存中...', done: '保存成功', failed: '保存失败，请稍后重试' }

/** Any notice of the own store may be edited, a colleague's too. */
async function loadNotice(id: string) {
  // The profile is needed for more than the ownership test: it is returned with the notice and
  // helps fill the form.
  const store = await getStore()
  const notice = await getNotice(id, false, '商机加载失败')
  if (isSameId(notice.storeId, store.id)) return { notice, store }
  // A notice of another store takes the reader back before the failure is raised, so its fields do
  // not reach the form.
  back()
  return fail('只能编辑自己发布的商机')
}

/**
 * One mapping serves both ways: a new notice passes no record and gets an empty one by default. A
 * region that was not kept becomes an empty string.
 */
const fieldsOf = ({ notice = {}, store }: { notice?: BusinessDemandRecord; store: StoreRecord }) =>
  noticeForm(notice, store, kept.regionId.get() ?? '')

export default function NoticeEditor() {
  const id = getUrlParam('id')
  const { title, ok, busy, done, failed } = id ? editing : publishing
  // Editing hands over a loader, the mapping to fields and a rule that tells media apart by
  // address; publishing needs just a function that yields the first fields.
  const form = useForm(
    id
      ? { load: () => loadNotice(id), fieldsOf, lists: { media: listOf<Medium>(({ address }) => address) } }
      : async () => fieldsOf({ store: await getStore() }),
  )
  const [marks, setMarks] = useState<Record<string, string>>({})

  // The updater form builds on the latest marks, so several calls between two renders all survive.
  // With a mark for "a" present, marking "b" keeps both; spreading the marks of this render could
  // lose one.
  const mark = (address: string, text: string) => setMarks(others => ({ ...others, [address]: text }))
  const upload = (media: Medium[]) => loading(uploadFiles(media, mark, failed), { covered: true, text: busy })

  /** The media of a stored notice are told apart by the addresses that they have there. */
  async function check() {
    // The newest fields are read from the form itself and not from a render, and a form that has
    // none yet counts as having no media.
    const media = form.newest()?.media ?? []
    // A new notice skips the upload here, as saving does it.
    const addresses = id ? await upload(media) : []
    // Addresses are matched by place, so the second medium takes the second address and the upload
    // must keep the order. The guard matters: for a new notice the list is empty, and each medium
    // would lose its address.
    if (id) form.change({ media: media.map(({ isVideo }, place) => ({ address: addresses[place], isVideo })) })
    return true
  }

  async function save(fields: NoticeForm) {
    const via = (request: Request) => ask(request, failed, busy)
    if (id) {
      // No upload is needed here, because the check has already put the stored addresses into
      // these fields.
      const data = noticeBody(
        fields,
        fields.media.map(({ address }) => address),
      )
      await via({ url: noticeUrl('ERPUpdate'), data: { id, ...data } })
    } else {
      // The upload has to finish before the body can be built, as the body carries the addresses
      // it returns.
      const data = noticeBody(fields, await upload(fields.media))
      // The notice is described by the start of its content: a text of 25 characters gives its
      // first 20, a shorter one is used whole.
      const told = { name: '商机', about: data.businessType, partner: data.content.slice(0, 20) }
      // A second body is built from the same fields with names in place of the uploaded addresses;
      // it goes along as the version to show, while the other is the data.
      const shown = noticeBody(fields, fields.media.map(nameOf))
      await create({ ...told, url: noticeUrl('Add'), data, shown, via, lostMsg: failed, finish: toOwnNotices })
    }
    // Both branches await their request, so a rejection in either skips the message and keeps the
    // reader on the form.
    success(done)
    toOwnNotices()
  }

  return (
    <FormPage
      {...{ title, ok, form, check, save }}
      checks={noticeChecks}
      actions={<TitleButton onClick={() => back()}>取消</TitleButton>}
    >
      {(fields, change) => (
        <div className="card narrow">
          <ChoiceButtons
            label="供需类型 *"
            options={typeOptions}
            value={fields.businessType}
            onChange={businessType => change({ businessType })}
          />
          {textFields(fields, change)('contactPhone', '联系电话 *', {
            placeholder: '请输入联系电话',
            inputMode: 'tel',
            maxLength: 20,
          })}
          <div className="soft">{PHONE_NOTE}</div>
          <Field label="内容" wide>
            <TextArea
              rows={7}
              showCount
              maxLength={MOST_CHARACTERS}
              placeholder={`请输入内容\n${EXAMPLE}`}
              value={fields.content}
              onChange={content => change({ content })}
            />
          </Field>
          <div className="field-label">图片/视频</div>
          <MediaPicker
            accept="image/*,video/*"
            most={9}
            media={fields.media}
            onChange={media => change({ media })}
            refusal={sizeRefusal}
            marks={marks}
          />
          <div className="soft">建议图片/视频上传大小控制在100MB以内</div>
        </div>
      )}
    </FormPage>
  )
}
