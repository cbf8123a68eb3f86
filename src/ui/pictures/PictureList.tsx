import { orElse } from '../../core/servers/server'
import { publicAddress, type StoredFile } from '../../core/servers/upload'
import { enlarge } from './enlarge'
import type { Intake } from './intake'
import { PictureTiles } from './PictureTiles'
import { accepts, takePicture } from './takePicture'

interface Props {
  intake: Intake
  /** Addresses of the pictures. */
  value: string[]
  /** Takes the new list; `added` tells the stored files that joined it. */
  onChange(addresses: string[], added: StoredFile[]): void
  most?: number
  accept?: string
  /** Which address of a stored file the list keeps. */
  addressOf?(stored: StoredFile): string
  /** For files that are no pictures: what stands for one, and what a tap on it does. */
  files?: { shownFor(address: string): string; open(address: string): unknown }
}

/** Pictures in the shop's storage, up to a number of them. */
export function PictureList({ intake, value, onChange, most = 5, accept, addressOf = publicAddress, files }: Props) {
  const remove = (place: number) =>
    onChange(
      value.filter((_, other) => other !== place),
      [],
    )
  async function add(chosen: File[]) {
    // The page is covered meanwhile; one that was lost has been told.
    const stored = await Promise.all(chosen.map(file => takePicture(file, intake).catch(orElse(undefined))))
    const added = stored.filter(file => file !== undefined)
    if (added.length > 0) onChange([...value, ...added.map(addressOf)], added)
  }
  return (
    <PictureTiles
      pictures={value.map(address => ({ address, shown: files?.shownFor(address) }))}
      most={most}
      accept={accept}
      accepted={chosen => chosen.filter(file => accepts(file, intake))}
      tooMany={left => `最多上传${most}个，有${left}个没有上传`}
      onAdd={add}
      onOpen={place => (files ? files.open(value[place]) : enlarge(value, place, remove))}
      onDelete={remove}
    />
  )
}
