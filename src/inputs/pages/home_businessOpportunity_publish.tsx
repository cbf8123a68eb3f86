import { TextArea } from 'antd-mobile'
import { useState } from 'react'
import { kept } from '../../core/keys'
import { back, getUrlParam } from '../../core/navigation/address'
import { create } from '../../core/servers/doubt'
import type { Request } from '../../core/servers/server'
import { loading, success } from '../../core/tell'
import { getStore } from '../../store/profile/profileWork'
import { TitleButton } from '../../ui/buttons'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { Field, textFields } from '../../ui/forms/Field'
import { FormPage, useForm } from '../../ui/forms/FormPage'
import { MediaPicker } from '../MediaPicker'
import { MOST_CHARACTERS, type NoticeForm, noticeBody, noticeChecks, noticeForm } from '../notices/form'
import { nameOf, sizeRefusal } from '../notices/media'
import { isSameId, typeOptions } from '../notices/notice'
import { ask, fail, getNotice, noticeUrl, toOwnNotices, uploadFiles } from '../notices/requests'

const EXAMPLE = '例：我需要100箱20%草铵膦，规格为1000g*50瓶/箱，近期急需，有该农药的老板请尽快联系我！'
const PHONE_NOTE =
  '为方便您一键拨打农资店主电话，需获取您本机手机号；联系方式仅用于农资店业务对接，不会用于广告推销、不共享第三方。'

const publishing = {
  title: '发布商机',
  ok: '发布',
  busy: '发布中...',
  done: '发布成功',
  failed: '发布失败，请稍后重试',
}
const editing = { title: '编辑商机', ok: '保存', busy: '保存中...', done: '保存成功', failed: '保存失败，请稍后重试' }

/** Any notice of the own store may be edited, a colleague's too. */
async function loadForm(id: string | null) {
  const store = await getStore()
  const notice = id ? await getNotice(id, false, '商机加载失败') : {}
  if (id && !isSameId(notice.storeId, store.id)) {
    back()
    fail('只能编辑自己发布的商机')
  }
  return noticeForm(notice, store, kept.regionId.get() ?? '')
}

export default function NoticeEditor() {
  const id = getUrlParam('id')
  const { title, ok, busy, done, failed } = id ? editing : publishing
  const form = useForm(() => loadForm(id))
  const [marks, setMarks] = useState<Record<string, string>>({})

  async function save(fields: NoticeForm) {
    const mark = (address: string, text: string) => setMarks(others => ({ ...others, [address]: text }))
    const addresses = await loading(uploadFiles(fields.media, mark, failed), { covered: true, text: busy })
    const data = noticeBody(fields, addresses)
    const via = (request: Request) => ask(request, failed, busy)
    if (id) await via({ url: noticeUrl('ERPUpdate'), data: { id, ...data } })
    else {
      const told = { name: '商机', about: data.businessType, partner: data.content.slice(0, 20) }
      const shown = noticeBody(fields, fields.media.map(nameOf))
      await create({ ...told, url: noticeUrl('Add'), data, shown, via, lostMsg: failed, finish: toOwnNotices })
    }
    success(done)
    toOwnNotices()
  }

  return (
    <FormPage
      {...{ title, ok, form, save }}
      checks={noticeChecks}
      actions={<TitleButton onClick={() => back()}>取消</TitleButton>}
    >
      {(fields, change) => (
        <div className="card narrow">
          <Field label="供需类型 *">
            <ChoiceButtons
              options={typeOptions}
              value={fields.businessType}
              onChange={businessType => change({ businessType })}
            />
          </Field>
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
