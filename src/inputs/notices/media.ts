/** The pictures and videos of a notice. */
import { addressKind } from '../../core/navigation/addressKind'

export interface Medium {
  address: string
  isVideo: boolean
  /** Of one that is not stored yet; its address holds on this page only. */
  file?: File
}

type Item = string | Partial<Record<'url' | 'fileUrl' | 'path' | 'type', string>> | null

function itemsOf(images: unknown): Item[] {
  if (typeof images !== 'string') return [images as Item].flat()
  try {
    return [JSON.parse(images)].flat()
  } catch {
    return images.split(',')
  }
}

/** Reads addresses with commas between them, and addresses or records as JSON. Other stores wrote them: only http(s) counts. */
export const mediaOf = (images: unknown): Medium[] =>
  itemsOf(images).flatMap(item => {
    const { url, fileUrl, path, type } =
      typeof item === 'string' ? ({ url: item } as Exclude<Item, string | null>) : (item ?? {})
    const address = String(url || fileUrl || path || '').trim()
    const isVideo = type === 'video' || /\.(mp4|mov|avi|m4v|webm)(\?.*)?$/i.test(address)
    return addressKind(address) === 'site' ? [{ address, isVideo }] : []
  })

/** What a medium is known by, under whichever name it is stored, and however often it is chosen. */
export const nameOf = ({ address, file }: Medium) => (file ? `${file.name} ${file.size}` : address)

/** Object storage draws the first frame of a video. */
export const coverOf = ({ address, isVideo }: Medium) =>
  isVideo ? `${address}${address.includes('?') ? '&' : '?'}x-oss-process=video/snapshot,t_0,f_jpg,w_800,h_600` : address

export const sizeRefusal = (files: Pick<File, 'size'>[]) =>
  files.some(({ size }) => size > 100 * 1024 * 1024) ? '单个图片或视频不能超过100MB' : undefined

/** What the server lends for one save, in any of its spellings; undefined where a part is missing. */
export function storageAccessOf(lent: Record<string, string | null | undefined>) {
  const first = (...names: string[]) => names.map(name => lent[name]).find(Boolean) ?? ''
  const access = {
    stsToken: first('token', 'securityToken', 'SecurityToken'),
    accessKeyId: first('accessKeyID', 'accessKeyId', 'AccessKeyID', 'AccessKeyId'),
    accessKeySecret: first('accessKeySecret', 'AccessKeySecret'),
    region: first('region', 'Region'),
    bucket: first('bucket', 'Bucket'),
  }
  return Object.values(access).every(Boolean) ? access : undefined
}
