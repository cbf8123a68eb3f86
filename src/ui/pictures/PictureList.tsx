import { ImageUploader, type ImageUploaderProps, type ImageUploadItem } from 'antd-mobile'
import { flushSync } from 'react-dom'
import { publicAddress, type StoredFile } from '../../core/servers/upload'
import { toast } from '../../core/tell'
import { enlarge } from './enlarge'
import type { Intake } from './intake'
import './PictureList.css'
import { accepts, takePicture } from './takePicture'

interface Props extends Pick<ImageUploaderProps, 'accept' | 'renderItem'> {
  intake: Intake
  /** Addresses of the pictures. */
  value: string[]
  /** Takes the new list; `added` tells the stored files that joined it. */
  onChange(addresses: string[], added: StoredFile[]): void
  most?: number
  /** Which address of a stored file the list keeps. */
  addressOf?(stored: StoredFile): string
}

/** Pictures that can be added, looked at and taken away, up to a number of them. */
export function PictureList({ intake, value, onChange, most = 5, addressOf = publicAddress, ...more }: Props) {
  async function upload(file: File): Promise<ImageUploadItem> {
    const stored = await takePicture(file, intake)
    return { url: addressOf(stored), extra: stored }
  }
  return (
    <ImageUploader
      className="picture-list"
      accept="image/*"
      multiple={most > 1}
      maxCount={most}
      onCountExceed={left => toast(`最多上传${most}个，有${left}个没有上传`)}
      showFailed={false}
      // The kit's own view knows nothing of the device's back key, which would leave the page.
      preview={false}
      onPreview={place =>
        enlarge(value, place, deleted =>
          onChange(
            value.filter((_, other) => other !== deleted),
            [],
          ),
        )
      }
      value={value.map(url => ({ url, key: url }))}
      beforeUpload={file => (accepts(file, intake) ? file : null)}
      upload={upload}
      onChange={items => {
        const addresses = items.map(item => item.url)
        const added = items.flatMap(item => item.extra ?? [])
        // Drawn at once: the page is uncovered now, and a tap that saves it must find the picture there.
        flushSync(() => onChange(addresses, added))
      }}
      {...more}
    />
  )
}
