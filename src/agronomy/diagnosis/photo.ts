/** The photo that is sent for recognition. */
import { drawn } from '../../ui/pictures/takePicture'
import { recognitionKeys } from '../keys'

export interface PickedPhoto {
  file: File
  /** The file's content as a data address. */
  address: string
}

const LARGEST_UNCHANGED = 1025 * 1024

/** A large one is drawn small and renamed; fails for what cannot be read as a picture. */
export async function pickedPhoto(picked: File): Promise<PickedPhoto> {
  const name = `file_${Math.floor(Date.now() / 1000)}000.jpg`
  const file =
    picked.size > LARGEST_UNCHANGED ? new File([await drawn(picked, 300)], name, { type: 'image/jpeg' }) : picked
  return { file, address: await dataAddress(file) }
}

export const dataAddress = (file: File) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })

/** The photo of an earlier visit. */
export function keptPhoto(): PickedPhoto | undefined {
  const address = recognitionKeys.imgUrl.get() ?? ''
  const content = /^data:image\/[^,]*;base64,([\w+/=]*)$/i.exec(address)?.[1]
  if (!content) return undefined
  const bytes = Uint8Array.from(atob(content), letter => letter.charCodeAt(0))
  return { address, file: new File([bytes], 'uploadImg.jpg', { type: 'image/jpg' }) }
}
