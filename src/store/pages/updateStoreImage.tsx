/*
 * Edits only the pictures of the store, using the same picture groups as the registration. The
 * store's record is loaded, cut down to its picture list, and sent back through `saveProfile`.
 */
import type { StoreRecord } from '../../account/records'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { PictureGroups } from '../../ui/pictures/PictureGroups'
import { picturesBody } from '../profile/bodies'
import { pictureGroups, profileParts } from '../profile/form'
import { getStore, saveProfile } from '../profile/profileWork'
import { useSavedPictures } from '../useSavedPictures'

const { lists } = profileParts
/**
 * A store without pictures may have no list at all. It becomes an empty one for the form, and
 * `picturesBody` turns an empty one back into null on saving.
 */
const fieldsOf = ({ requestStoreImageList }: StoreRecord) => ({ pictures: requestStoreImageList ?? [] })

/** The pictures of the store's licences and premises, without the rest of its profile. */
export default function StorePictures() {
  const form = useForm({ load: getStore, fieldsOf, lists })
  useSavedPictures(form.fields?.pictures)

  const save = ({ pictures }: ReturnType<typeof fieldsOf>) =>
    saveProfile('/Api/Store/UpdateStoreImage', picturesBody(pictures), '资质信息更新成功')

  return (
    <FormPage title="资质信息" form={form} save={save}>
      {(fields, change) => (
        <div className="card narrow">
          <PictureGroups groups={pictureGroups} value={fields.pictures} onChange={pictures => change({ pictures })} />
        </div>
      )}
    </FormPage>
  )
}
