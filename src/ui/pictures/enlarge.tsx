import { ImageViewer } from 'antd-mobile'
import { askOver } from '../overlay'

/** Shows pictures over the whole screen, beginning with the one at `first`. */
export const enlarge = (images: string[], first = 0) =>
  askOver(close =>
    images.length > 1 ? (
      <ImageViewer.Multi visible images={images} defaultIndex={first} onClose={() => close()} />
    ) : (
      <ImageViewer visible image={images[0]} onClose={() => close()} />
    ),
  )
