/*
 * Shows the name, tag and picture of a suit and reports each edit as a partial form, keeping no
 * state of its own.
 */
import { uploadAddress } from '../../core/servers/upload'
import { textFields } from '../../ui/forms/Field'
import { type Intake, largeOwnPicture } from '../../ui/pictures/intake'
import { PictureGroup } from '../../ui/pictures/PictureGroups'
import { PictureList } from '../../ui/pictures/PictureList'
import type { SuitForm } from '../records'

const suitPicture: Intake = { ...largeOwnPicture, folder: 'erp/suit/', mark: 'storeName' }

/**
 * The form holds one picture address, while the picture list works with arrays. It is wrapped on
 * the way in and unpacked on the way out, so removing the picture reports `img` as undefined and
 * thereby clears it.
 */
export function SuitFields(props: { heading: string; form: SuitForm; change(edited: Partial<SuitForm>): void }) {
  const { heading, form, change } = props
  const text = textFields(form, change)
  return (
    <section className="card">
      <b>{heading}</b>
      {text('suitName', '套装名 *', { placeholder: '请填写名称' })}
      {text('suitLabel', '标签名', { placeholder: '选填' })}
      <PictureGroup title="套装图片">
        <PictureList
          intake={suitPicture}
          most={1}
          addressOf={uploadAddress}
          value={form.img ? [form.img] : []}
          onChange={([img]) => change({ img })}
        />
      </PictureGroup>
    </section>
  )
}
