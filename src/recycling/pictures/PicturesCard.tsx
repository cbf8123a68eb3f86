/*
 * Shows an order's signature and attachments in two forms, as a card that can be changed and as
 * one that is only looked at. The card keeps no state of its own: a change leaves through
 * `onChange` as a new `OrderPictures`, and shows once the parent hands it back as `pictures`. Both
 * forms share the frame, the preview and the way of opening, and the last two go by what
 * `fileKind` reads from the end of an address.
 */
import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { downloadFile } from '../../core/navigation/openAddress'
import { ImgApiUrl } from '../../core/settings'
import { TitleButton } from '../../ui/buttons'
import { enlarge } from '../../ui/pictures/enlarge'
import { attachments as intake } from '../../ui/pictures/intake'
import { PictureList } from '../../ui/pictures/PictureList'
import { playVideo } from '../../ui/pictures/playVideo'
import { type Demands, fileKind, type OrderPictures } from './orderImages'
import './PicturesCard.css'
import { Thumbnail } from '../../ui/pictures/Thumbnail'

interface Props {
  pictures: OrderPictures
  demands: Demands
  /**
   * Takes the complete value and not a difference. Deleting the signature passes the attachments
   * alone, and a changed list must carry the signature along, or it would be lost.
   */
  onChange(pictures: OrderPictures): void
}

/** The signature and up to five attachments of an order, to be changed. `SignButton` stands in the page's title. */
export function PicturesCard({ pictures, demands, onChange }: Props) {
  const { attachments, signature } = pictures
  return (
    <div className="card order-pictures">
      <Part title="签名图片" isRequired={demands.isSign}>
        {signature ? <Thumbnail address={signature} name="签名" /> : '未签名'}
        {signature && (
          <Button color="danger" fill="none" onClick={() => onChange({ attachments })}>
            删除签名
          </Button>
        )}
      </Part>
      <Part title={attachments.length > 0 ? '附件列表' : '附件上传'} isRequired={demands.isUploadAttachments}>
        <PictureList
          accept=""
          intake={intake}
          value={attachments}
          onChange={changed => onChange({ signature, attachments: changed })}
          files={{ shownFor: thumbnail, open: show }}
        />
      </Part>
    </div>
  )
}

/** Leads to the signature page. */
export const SignButton = ({ onClick }: { onClick(): void }) => <TitleButton onClick={onClick}>交回人签名</TitleButton>

/** An order's pictures, only to be looked at. */
export const ShownPictures = ({ attachments, signature }: OrderPictures) =>
  signature || attachments.length > 0 ? (
    <div className="card order-pictures">
      {signature && (
        <Part title="签名图片">
          <Thumbnail address={signature} name="签名" />
        </Part>
      )}
      {attachments.length > 0 && (
        <Part title="附件列表">
          {attachments.map((address, place) => (
            <Thumbnail
              key={address}
              address={address}
              shown={thumbnail(address)}
              name={`附件${place + 1}`}
              onOpen={() => show(address)}
            />
          ))}
        </Part>
      )}
    </div>
  ) : null

/**
 * The mark is display alone; `pictureChecks` is what refuses an order. A null or absent
 * `isRequired` shows no mark, so the card for looking leaves it out.
 */
const Part = ({ title, isRequired, children }: { title: string; isRequired?: boolean | null; children: ReactNode }) => (
  <section aria-label={title}>
    <div className="soft">
      {title} {isRequired && <span className="mark">必填</span>}
    </div>
    <div className="order-pictures-row">{children}</div>
  </section>
)

/**
 * A picture is its own preview. Anything else gets a drawing built here as a data address, which
 * needs no request.
 */
function thumbnail(address: string): string {
  const kind = fileKind(address)
  if (kind === 'picture') return address
  // A triangle pointing right for a video, a sheet with a folded corner for any other file, both
  // drawn to fit the 96 by 96 box.
  const sign = kind === 'video' ? '<path d="M34 26l32 22-32 22z"/>' : '<path d="M30 18h26l14 14v46H30zM54 18v16h16"/>'
  // The colours contain `#`, which would begin a fragment and cut the address short if it were not
  // encoded.
  return `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96" fill="none" stroke="#66706a" stroke-width="4" stroke-linejoin="round"><rect width="96" height="96" fill="#eef1ed" stroke="none"/>${sign}</svg>`,
  )}`
}

/** The storage may be set as a path of this site, which the system's browser cannot know. */
const wholeAddress = (address: string) =>
  address.startsWith(ImgApiUrl) ? new URL(address, location.href).href : address

/**
 * Enlarges `a.png`, plays `a.mp4` and downloads `a.pdf`; the download alone needs the completed
 * address.
 */
function show(address: string) {
  const kind = fileKind(address)
  if (kind === 'picture') enlarge([address])
  else if (kind === 'file') downloadFile(wholeAddress(address))
  else playVideo(address)
}
