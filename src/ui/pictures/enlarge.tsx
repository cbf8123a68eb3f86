import { Button, ImageViewer } from 'antd-mobile'
import { useState } from 'react'
import { destructive } from '../buttons'
import { askOver } from '../overlay'
import './enlarge.css'

interface Props {
  images: string[]
  first: number
  /** Takes the picture that is in sight away; without it pictures are only looked at. */
  onDelete?(place: number): void
  onClose(): void
}

function LargePictures({ images, first, onDelete, onClose }: Props) {
  const [place, show] = useState(first)
  return (
    <>
      {images.length > 1 ? (
        <ImageViewer.Multi visible images={images} defaultIndex={first} onIndexChange={show} onClose={onClose} />
      ) : (
        <ImageViewer visible image={images[0]} onClose={onClose} />
      )}
      {/* Not in the viewer's own foot, which is hidden from whoever listens to the screen. */}
      {onDelete && (
        <div className="page-buttons below-picture">
          <Button onClick={onClose}>返回</Button>
          <Button
            {...destructive}
            onClick={() => {
              onClose()
              onDelete(place)
            }}
          >
            删除
          </Button>
        </div>
      )}
    </>
  )
}

/** Shows pictures over the whole screen, beginning with the one at `first`. */
export const enlarge = (images: string[], first = 0, onDelete?: Props['onDelete']) =>
  askOver(close => <LargePictures {...{ images, first, onDelete }} onClose={() => close()} />)
