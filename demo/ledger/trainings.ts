/** The training certificates of the staff. */
import type { TrainProveRecord } from '../../src/store/certificates/certificate'
import { paperPicture } from './storeProfiles'
import { HEAD } from './stores'
import type { Seed } from './world'

declare module './world' {
  interface World {
    trainings: TrainProveRecord[]
  }
}

export const seed: Seed = {
  // Dates and numbers follow from the row's index. In a world whose year is 2026, the first
  // certificate is PX330110027 of 2024-04-18, and the second is PX330110028, a year later.
  // `imgList` is JSON text of a list, even for one picture.
  trainings: world =>
    [
      ['王春生', '13800000001', '农药经营人员培训', '余杭区农业农村局'],
      ['李小燕', '13800000002', '植保员', '杭州市农业技术推广中心'],
    ].map(([userName, contactInformation, proveType, issuingAuthority], index) => ({
      id: `training-${index + 1}`,
      storeId: HEAD,
      userName,
      contactInformation,
      proveType,
      issuingAuthority,
      certificateNumber: `PX3301100${index + 27}`,
      issueDate: `${Number(world.now().slice(0, 4)) - 2 + index}-04-18 00:00:00`,
      imgList: JSON.stringify([{ url: paperPicture(`${proveType}证书`) }]),
    })),
}
