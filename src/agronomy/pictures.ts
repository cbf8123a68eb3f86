/** Prescriptions and formulas keep a picture by its name in object storage, without the leading "erp/". */
import { ImgApiUrl } from '../core/settings'

export const pictureAddress = (name: string) => `${ImgApiUrl}erp/${name}`

export const pictureName = (address: string) => address.slice(pictureAddress('').length)
