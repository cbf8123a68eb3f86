/** The ERP server keeps a picture by its name in object storage, without the leading "erp/". */
import { ImgApiUrl } from '../settings'

export const withoutErp = (name: string) => name.replace('erp/', '')

export const pictureAddress = (name: string) => `${ImgApiUrl}erp/${name}`

export const pictureName = (address: string) => withoutErp(address.replace(ImgApiUrl, ''))
