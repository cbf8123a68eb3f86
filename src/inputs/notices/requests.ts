/** What the three pages of the hall ask of the ERP server. */

import { kept } from '../../core/keys'
import { replace } from '../../core/navigation/address'
import { whileHere } from '../../core/navigation/visit'
import { $http, GivenUp, type Request, RequestFailure } from '../../core/servers/server'
import { plainName, storeObject, uploadAddress } from '../../core/servers/upload'
import { loading, toast } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { timestamp } from '../../core/values/time'
import type { BusinessDemandRecord } from '../records'
import { type Medium, storageAccessOf } from './media'
import { isSameId } from './notice'

export const noticeUrl = (action: string) => `/Api/BusinessDemand/${action}`

export const isPublisher = ({ createUserId }: BusinessDemandRecord) =>
  isSameId(createUserId, kept.cookieUserInfo.get()?.userId || kept.userId.get())

export const toOwnNotices = () => replace('home_businessOpportunity', { tab: 1 })

export function fail(text: string): never {
  toast(text)
  throw new GivenUp()
}

/** As `$http`. `failed` is said of a loss, and of a refusal that gives no reason; `busy` while the page is covered. */
export async function ask<Data>(request: Request, failed: string, busy?: string) {
  const answer = $http<Data>({ lostMsg: failed, ...request })
  try {
    return await (busy ? loading(answer, { covered: true, text: busy }) : answer)
  } catch (failure) {
    if (failure instanceof RequestFailure && failure.answer && !failure.answer.msg) toast(failed)
    throw failure
  }
}

/** `isCumulative` counts the asking as a view. */
export async function getNotice(id: string, isCumulative: boolean, failed: string) {
  const request = { url: noticeUrl('QueryBusinessDemandById'), data: { id, isCumulative } }
  return (await ask<BusinessDemandRecord>(request, failed, '加载中...')).data ?? fail(failed)
}

async function borrowAccess() {
  const { data } = await ask<Record<string, string>>({ url: noticeUrl('UpLoadFileAuths') }, '获取文件上传授权失败')
  return storageAccessOf(data ?? {}) ?? fail('文件上传授权信息不完整')
}

const objectName = ({ name }: File) =>
  `erp/businessDemand/${guid()}${timestamp()}${/\.[^.]*$/.exec(plainName(name))?.[0] ?? ''}`

/**
 * Stores the new files side by side, and answers the addresses of all media in their order. One that is lost fails
 * them all, once the others have ended. `mark` hears how each stands.
 */
export async function uploadFiles(media: Medium[], mark: (address: string, text: string) => void, failed: string) {
  const access = media.some(({ file }) => file) ? await borrowAccess() : undefined
  async function addressOf({ address, file }: Medium) {
    if (!file || !access) return address
    mark(address, '上传中...')
    const stored = await storeObject(access, objectName(file), file).then(uploadAddress, () => '')
    mark(address, stored ? '' : '上传失败')
    return stored
  }
  const addresses = await whileHere(Promise.all(media.map(addressOf)))
  return addresses.includes('') ? fail(failed) : addresses
}
