import { enlarge } from '../ui/pictures/enlarge'
import './bookkeeping.css'

/** Small pictures; a tap shows one large, and reaches no row around them. `processing` has storage shrink them. */
export const Thumbnails = ({ photos, processing = '' }: { photos: string[]; processing?: string }) => (
  <div className="thumbnails">
    {photos.map((photo, place) => (
      <button
        key={place}
        type="button"
        onClick={event => {
          event.stopPropagation()
          enlarge(photos, place)
        }}
      >
        <img src={photo + processing} alt={`图片${place + 1}`} />
      </button>
    ))}
  </div>
)
