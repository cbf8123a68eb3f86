/**
 * Pictures and files go to object storage. The ERP server lends a credential of the day; it is held
 * for one upload, and never kept or logged.
 */

import { ImgApiUrl, longRequestSeconds, storageEndpoint } from '../settings'
import { guid } from '../values/guid'
import { dateText, now, timestamp } from '../values/time'
import { $http, $record, Lost } from './server'

interface UploadCredential {
  /** Region, access key id, access key secret and bucket. */
  KKPoint: string
  KKId: string
  KKKey: string
  KKName: string
}

/** What storage answers: the object's name, a status of 200, and the addresses that took the content. */
export interface StoredFile {
  name: string
  res: { status: number; requestUrls: string[] }
}

/** The enciphered credential of a day ("YYYY-MM-DD") and its key; `noToken` for those who have not signed in. */
const getOSSKey = (date: string, noToken: boolean) =>
  $http<string, string | null>({
    url: `/Api/${noToken ? 'Erp/GetUploadInfoVkTemp2' : 'Store/GetUploadKey'}?dt=${date}`,
    showMsg: false,
  })

/** The server deciphers the credential. */
const getOssDecrypt = (token: string, key: string, noToken: boolean) =>
  $record<string>({
    url: `/Api/${noToken ? 'Erp/GetUploadDecryptTemp' : 'Store/GetUploadDecrypt'}`,
    data: { token: token.replace(/\s/g, ''), key },
    showMsg: false,
  })

async function credentialOfTheDay(noToken: boolean): Promise<UploadCredential> {
  const date = dateText(now())
  const { data: key, dataExtend: token } = await getOSSKey(date, noToken)
  if (!key || !token) throw new Lost()
  const data = await getOssDecrypt(token, key, noToken)
  // The day's digits are strewn into the text.
  return JSON.parse(data.split(date.replace(/-/g, '')).join(''))
}

/**
 * A file's own name without its path and without what means something in an address. Encoding would not
 * do: the server builds addresses of the object names that it is sent.
 */
export const plainName = (name: string) => name.replace(/^.*[\\/]/, '').replace(/[^\p{L}\p{N}._-]/gu, '')

/** Stores a file under a name of its own in the folder; fails when the credential or the upload is refused. */
export async function uploadOSSCustomBucket(file: File, folder: string, noToken = false): Promise<StoredFile> {
  // The client is fetched while the credential is on its way.
  const [{ KKPoint, KKId, KKKey, KKName }] = await Promise.all([credentialOfTheDay(noToken), import('ali-oss')])
  const access = { region: KKPoint, accessKeyId: KKId, accessKeySecret: KKKey, bucket: KKName }
  return storeObject(access, `${folder}${guid()}${timestamp()}${plainName(file.name)}`, file)
}

export interface StorageAccess {
  region: string
  bucket: string
  accessKeyId: string
  accessKeySecret: string
  /** Of a credential that is lent for a short time. */
  stsToken?: string
}

/** Stores a file under exactly this name, for whoever has a credential of his own. */
export async function storeObject({ region, ...access }: StorageAccess, name: string, file: File): Promise<StoredFile> {
  const { default: OSS } = await import('ali-oss')
  const place = storageEndpoint
    ? { endpoint: new URL(storageEndpoint, location.href).href, sldEnable: true }
    : { region, secure: true }
  const storage = new OSS({ ...place, ...access, timeout: longRequestSeconds * 1000 })
  return (await storage.multipartUpload(name, file, {})) as unknown as StoredFile
}

export const publicAddress = ({ name }: StoredFile) => ImgApiUrl + name

/** The address that took the content, without its query. */
export const uploadAddress = ({ res }: StoredFile) => res.requestUrls[0].split('?')[0]
