/** The users of the farmers' app, and what members grow. */
import type { MemberCropRecord } from '../../src/members/records'
import type { Seed } from './world'

declare module './world' {
  interface World {
    farmerUsers: { id: string; userName: string; phone: string }[]
    memberCrops: (MemberCropRecord & { memberId: string })[]
  }
}

const crop = (memberId: string, id: string, cropName: string, mu: number, used: number) => ({
  memberId,
  id,
  cropName,
  plantingArea_Mu: mu,
  plantingArea_Money: mu * 60,
  plantingArea_UseMoney: used,
})

export const seed: Seed = {
  farmerUsers: () =>
    ['陈大山', '孙桂芳', '周永福'].map((userName, index) => ({
      id: `farmer-${index + 1}`,
      userName,
      phone: `1390000000${index + 1}`,
    })),
  memberCrops: () => [
    crop('m-1', 'crop-1', '水稻', 12, 180),
    crop('m-1', 'crop-2', '油菜', 5, 0),
    crop('m-7', 'crop-1', '水稻', 260, 4200),
  ],
}
