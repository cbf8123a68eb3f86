import type { StoreImage } from '../../account/records'
import { loading } from '../../core/tell'
import { FormPage, useForm } from '../../ui/forms/FormPage'
import { PictureGroups } from '../../ui/pictures/PictureGroups'
import { picturesBody } from '../profile/bodies'
import { pictureGroups, withPictureChanges } from '../profile/form'
import { getStore, saveProfile } from '../profile/profileWork'
import { useSavedPictures } from '../useSavedPictures'

const getPictures = async () => (await getStore()).requestStoreImageList ?? []

/** The pictures of the store's licences and premises, without the rest of its profile. */
export default function StorePictures() {
  const form = useForm(async () => {
    const shown = await getPictures()
    return { shown, pictures: shown }
  })
  useSavedPictures(form.fields?.pictures)

  async function save({ shown, pictures }: { shown: StoreImage[]; pictures: StoreImage[] }) {
    const newest = await loading(getPictures(), { covered: true })
    const body = picturesBody(withPictureChanges(newest, shown, pictures))
    await saveProfile('/Api/Store/UpdateStoreImage', body, '资质信息更新成功')
  }

  return (
    <FormPage title="资质信息" form={form} save={save}>
      {(fields, change) => (
        <PictureGroups groups={pictureGroups} value={fields.pictures} onChange={pictures => change({ pictures })} />
      )}
    </FormPage>
  )
}
