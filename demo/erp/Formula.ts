import { type Action, page } from '../erp'

const crops = ['水稻', '小麦', '玉米', '大豆', '油菜', '棉花', '番茄', '辣椒', '黄瓜', '白菜', '柑橘', '茶树']

export const GetCropByName: Action = ({ body }) =>
  page(
    crops
      .map((nameCn, index) => ({ id: `crop-${index + 1}`, nameCn }))
      .filter(crop => crop.nameCn.includes(body.cropName ?? '')),
    body,
  )
