import { PictureOutline } from 'antd-mobile-icons'
import type { ReactNode } from 'react'
import { Picture } from './Picture'
import { PictureSlider } from './PictureSlider'
import './Tile.css'

type Address = string | null | undefined

const Photo = ({ address }: { address?: Address }) => (
  <span className="photo">
    <Picture address={address}>
      <PictureOutline aria-label="暂无图片" />
    </Picture>
  </span>
)

/** The pictures of a formula or a pest, or the stand-in for none. */
export function Gallery({ addresses }: { addresses: Address[] }) {
  const pictures = addresses.flatMap(imageUrl => (imageUrl ? [{ imageUrl }] : []))
  return pictures.length > 0 ? <PictureSlider pictures={pictures} /> : <Photo />
}

interface Props {
  picture?: Address
  name: string | null | undefined
  isChosen?: boolean
  /** Without it the tile cannot be tapped. */
  onClick?(): void
  children?: ReactNode
}

/** A picture above its name. Tiles stand in a `.tiles`: three to a row on a phone. */
export const Tile = ({ picture, name, isChosen, onClick, children }: Props) => (
  <button
    type="button"
    className="tile"
    title={name ?? ''}
    aria-pressed={isChosen}
    disabled={!onClick}
    onClick={onClick}
  >
    <Photo address={picture} />
    <span className="clip">{name}</span>
    {children}
  </button>
)

/** A small picture beside what is said of it. */
export const PhotoRow = ({ picture, name, onClick, children }: Omit<Props, 'isChosen'>) => (
  <button type="button" className="lines" onClick={onClick}>
    <span className="photo-row">
      <Photo address={picture} />
      <span className="lines">
        <b>{name}</b>
        {children}
      </span>
    </span>
  </button>
)
