import { Button, ImageViewer } from 'antd-mobile'
import { destructive } from '../buttons'
import { askOver } from '../overlay'

/** Shows pictures over the whole screen, beginning with the one at `first`; where they can be deleted, with the buttons for it. */
export const enlarge = (images: string[], first = 0, onDelete?: (place: number) => void) =>
  askOver(close => {
    const buttons = (place: number) =>
      onDelete && (
        <div className="page-buttons">
          <Button onClick={() => close()}>返回</Button>
          <Button
            {...destructive}
            onClick={() => {
              close()
              onDelete(place)
            }}
          >
            删除
          </Button>
        </div>
      )
    return images.length > 1 ? (
      <ImageViewer.Multi
        visible
        images={images}
        defaultIndex={first}
        renderFooter={(_, place) => buttons(place)}
        onClose={() => close()}
      />
    ) : (
      <ImageViewer visible image={images[0]} renderFooter={() => buttons(0)} onClose={() => close()} />
    )
  })
