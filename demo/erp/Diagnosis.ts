/*
 * Serves a plant protection guide: crops by category, pests by crop, the detail and remedies of
 * one pest, soils, and photos from users. A photo takes two calls: UploadPestImage stores the
 * bytes under a new name and returns the address, then AddPestImageData records an image address
 * with its crop and pest for the user's store.
 */
import { type Action, ok, only, page } from '../erp'
import { cropCategories, cropNamed, crops } from '../ledger/crops'
import { pestOf, pestPicture, pestsNamed, remediesOf, soils } from '../ledger/pestLore'
import { refuse } from '../refuse'

/**
 * No code, an empty one and 'all' each select every crop. GetPlantClassifyByNode relies on this:
 * its first entry counts with the value '' and goes out with the code 'all', so both lead to the
 * same crops.
 */
const cropsOf = (code?: string) => crops.filter(crop => !code || code === 'all' || crop.category.value === code)

const plantRow = (crop: (typeof crops)[number]) => ({ nameCn: crop.nameCn, imageUrl: pestPicture(crop) })

export const GetPlantClassifyByNode: Action = () =>
  ok(
    [{ value: '', label: '全部' }, ...cropCategories].map(({ value, label }) => ({
      id: value,
      code: value || 'all',
      nameCn: label,
      plantCount: cropsOf(value).length,
    })),
  )

export const GetPlantByLivingMatter: Action = ({ body }) => page(cropsOf(body.classificCode).map(plantRow), body)

export const GetPlantPest: Action = ({ body }) => {
  // The search goes from pests back to crops. A crop with three matching pests is still listed
  // once, because some() only tests it.
  const found = pestsNamed(body.search)
  return page(crops.filter(({ nameCn }) => found.some(pest => pest.crop === nameCn)).map(plantRow), body)
}

export const GetPestByPlant: Action = ({ body: { cropName, pestType, search } }) => {
  // An unknown crop gives an empty list and counts of 0. The three counts follow the search text
  // but not pestType, which narrows the picture list alone.
  const ofType = (type: string) =>
    cropNamed(cropName)?.pests.filter(pest => pest.type === type && pest.pestDistinct.includes(search)) ?? []
  return ok({
    pestCount: {
      totalDiseaseCount: ofType('病害').length,
      totalPestCount: ofType('虫害').length,
      totalWeedCount: ofType('草害').length,
    },
    listPestImg: ofType(pestType).map(pest => ({
      pest: pest.pestDistinct,
      pestDistinct: pest.pestDistinct,
      imageUrl: pestPicture(pest),
    })),
  })
}

export const GetSolutionDetail: Action = ({ body }) => {
  const pest = pestOf(body.cropName, body.pestName)
  // When pestOf finds nothing, ok receives that empty result, so the client gets an answer without
  // detail instead of a refusal.
  return ok(
    pest && {
      ...only(pest, 'crop', 'introduction', 'damageSymptoms', 'occurrenceRegularity', 'control'),
      pest: pest.pestDistinct,
      imgList: [pestPicture(pest), pestPicture(cropNamed(pest.crop)!)],
    },
  )
}

export const GetSolution: Action = ({ world, body }) =>
  ok(
    remediesOf(world, pestOf(body.cropName, body.pestName)).map(goods => ({
      registGoods: { registerName: goods.goodsName },
    })),
  )

export const SearchGround: Action = ({ body }) => ok(soils.filter(soil => soil.name.includes(body.name)))

export const UploadPestImage: Action<FormData> = async ({ world, body }) => {
  const photo = body.get('avatar')
  // A form field can also be plain text, which has no arrayBuffer() to read below.
  if (!(photo instanceof Blob)) return { Code: 0, Msg: '没有收到图片', Data: null }
  const name = world.newId('pests/photo-')
  world.objects.set(name, { type: photo.type, body: Buffer.from(await photo.arrayBuffer()) })
  return { Code: 1, Msg: '上传成功', Data: `/demo/bucket/${name}` }
}

export const AddPestImageData: Action = ({ world, user, body }) => {
  if (!body.imageUrl || !body.plantName || !body.pestName) refuse('图片、作物和病虫草害不能为空')
  world.pestPhotos.push({ ...body, storeId: user.storeId })
  return ok()
}
