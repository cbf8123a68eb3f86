import { PlayOutline } from 'antd-mobile-icons'
import { visitSignal } from '../core/navigation/visit'
import { toast } from '../core/tell'
import { enlarge } from '../ui/pictures/enlarge'
import { PictureTiles } from '../ui/pictures/PictureTiles'
import { playVideo } from '../ui/pictures/playVideo'
import { coverOf, type Medium } from './notices/media'

/** A video that is still on the device has no cover. */
const DARK = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><path d="M0 0h1v1H0z" fill="#555"/></svg>')}`

interface Props {
  accept: string
  most: number
  media: Medium[]
  onChange(media: Medium[]): void
  /** Why none of the files that were chosen together is taken. */
  refusal(files: File[]): string | undefined
  /** What is written over some of them, by their addresses. */
  marks?: Record<string, string>
}

/** Pictures and videos of a form. Unlike those of `PictureList` they stay on the device until the form is saved. */
export function MediaPicker({ accept, most, media, onChange, refusal, marks = {} }: Props) {
  function accepted(files: File[]) {
    const why = refusal(files)
    if (why) toast(why)
    return why ? [] : files
  }
  return (
    <PictureTiles
      pictures={media.map(medium => ({
        address: medium.address,
        shown: medium.file && medium.isVideo ? DARK : coverOf(medium),
        sign: marks[medium.address] || (medium.isVideo && <PlayOutline />),
      }))}
      most={most}
      accept={accept}
      accepted={accepted}
      tooMany={() => `最多只能选择${most}个`}
      onAdd={files => onChange([...media, ...files.map(held)])}
      onOpen={place => showMedium(media[place], media)}
      onDelete={place => onChange(media.filter((_, other) => other !== place))}
    />
  )
}

function held(file: File): Medium {
  const address = URL.createObjectURL(file)
  visitSignal().addEventListener('abort', () => URL.revokeObjectURL(address))
  return { address, file, isVideo: file.type.startsWith('video/') }
}

/** A video is played; a picture is shown large, with the other pictures beside it. */
export function showMedium({ address, isVideo }: Medium, media: Medium[]) {
  const pictures = media.filter(medium => !medium.isVideo).map(medium => medium.address)
  return isVideo ? playVideo(address) : enlarge(pictures, pictures.indexOf(address))
}
