/*
 * Answers a crop picker and a photo lookup from fixed data. The English names that GetCropType
 * sends out are the keys that Distinguish takes in its query, and the Chinese name behind a key
 * then selects the pests. The photo's content is never read, only its presence as a Blob.
 */
import { type Action, ok } from '../erp'
import { cropNamed } from '../ledger/crops'
import { pestPicture, pests } from '../ledger/pestLore'

const known: Record<string, string> = {
  rice: '水稻',
  wheat: '小麦',
  corn: '玉米',
  tomato: '番茄',
  citrus: '柑橘',
  tea: '茶树',
}

export const GetCropType: Action = () =>
  ok(
    Object.entries(known).map(([cropEnName, cropCnName]) => ({
      cropEnName,
      cropCnName,
      cropImage: pestPicture(cropNamed(cropCnName)!),
    })),
  )

/** Every photo shows the first pests of its crop; on tea nothing is ever recognised. */
export const Distinguish: Action<FormData> = ({ body, query }) => {
  const crop = known[query.get('CropEnName') ?? '']
  // A crop name that is not in the table ends here just like a missing file.
  if (!crop || !(body.get('file') instanceof Blob)) return { Code: 0, Msg: '请选择作物并上传图片', Data: null }
  if (crop === known.tea) return { Code: 2, Msg: '未识别出病虫害', Data: null }
  const Data = pests
    .filter(pest => pest.crop === crop)
    .slice(0, 3)
    .map(pest => ({
      Id: pest.id,
      Crop: crop,
      PestDistinct: pest.pestDistinct,
      Introduction: pest.introduction,
      DamageSymptoms: pest.damageSymptoms,
      Control: pest.control,
      DefaultImg: pestPicture(pest),
    }))
  return { Code: 1, Msg: '识别成功', Data }
}
