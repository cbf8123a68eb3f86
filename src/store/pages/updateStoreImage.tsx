import { FormPage, useForm } from '../../ui/forms/FormPage'
import { PictureGroups } from '../../ui/pictures/PictureGroups'
import { picturesBody } from '../profile/bodies'
import { pictureGroups } from '../profile/form'
import { getStore, saveProfile } from '../profile/profileWork'
import { useSavedPictures } from '../useSavedPictures'

/** The pictures of the store's licences and premises, without the rest of its profile. */
export default function StorePictures() {
  const form = useForm(async () => ({ pictures: (await getStore()).requestStoreImageList ?? [] }))
  useSavedPictures(form.fields?.pictures)
  return (
    <FormPage
      title="资质信息"
      form={form}
      save={({ pictures }) => saveProfile('/Api/Store/UpdateStoreImage', picturesBody(pictures), '资质信息更新成功')}
    >
      {(fields, change) => (
        <PictureGroups groups={pictureGroups} value={fields.pictures} onChange={pictures => change({ pictures })} />
      )}
    </FormPage>
  )
}
