import { enlarge } from '../ui/pictures/enlarge'
import { Thumbnail } from '../ui/pictures/Thumbnail'

/** Several that are looked at together. `processing` has storage shrink them. */
export const Thumbnails = ({ photos, processing = '' }: { photos: string[]; processing?: string }) => (
  <div>
    {photos.map((photo, place) => (
      <Thumbnail
        key={place}
        address={photo}
        shown={photo + processing}
        name={`图片${place + 1}`}
        onOpen={() => enlarge(photos, place)}
      />
    ))}
  </div>
)
