import type { Intake } from '../../ui/pictures/intake'
import type { SubsidyProjectConfig, SubsidySaleOrder } from '../records'

const intakeFor = (folder: string): Intake => ({
  folder: `farmer/Attachment/${folder}/`,
  refusal({ type, size }) {
    if (!type.startsWith('image/')) return '请上传图片格式文件'
    return size > 500 * 1024 ? '文件大小不能超过 500kb' : undefined
  },
  busyText: '上传中...',
  lostMsg: '上传失败',
})

/** The two pictures of a sale: where its order holds them, and by what its project demands them. */
export const proofs = [
  { field: 'signTickets', name: '签名小票', demand: 'isSignTickets', intake: intakeFor('OrderSignature') },
  { field: 'cerCardPhoto', name: '手持身份证照片', demand: 'isCerCardPhoto', intake: intakeFor('OrderIdCard') },
] as const

export const wantsProof = (config: SubsidyProjectConfig = {}) => proofs.some(({ demand }) => config[demand])

/** Their addresses; empty for one that is not there. */
export type ProofPictures = Record<(typeof proofs)[number]['field'], string>

export const picturesIn = (order?: SubsidySaleOrder): ProofPictures => ({
  signTickets: order?.signTickets ?? '',
  cerCardPhoto: order?.cerCardPhoto ?? '',
})
