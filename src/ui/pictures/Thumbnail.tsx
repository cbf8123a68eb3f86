import { enlarge } from './enlarge'
import './Thumbnail.css'

interface Props {
  address: string
  /** What is seen on it. */
  name: string
  /** A smaller picture, or one that stands for a file. */
  shown?: string
  onOpen?(): unknown
}

/** A small picture; a tap shows it large, and reaches no row around it. */
export const Thumbnail = ({ address, name, shown = address, onOpen = () => enlarge([address]) }: Props) => (
  <button
    type="button"
    className="thumbnail"
    onClick={event => {
      event.stopPropagation()
      onOpen()
    }}
  >
    <img src={shown} alt={name} />
  </button>
)
