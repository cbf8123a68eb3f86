import { Button, ImageViewer } from 'antd-mobile'
import { CameraOutline, CloseOutline } from 'antd-mobile-icons'
import { useState } from 'react'
import { toast } from '../../core/tell'
import { pictureRefusal } from '../../ui/pictures/intake'
import { PictureInput } from '../../ui/pictures/PictureInput'
import { useEscape } from '../../ui/useKeys'
import '../../ui/pictures/Tile.css'
import './diagnosis.css'

interface Props {
  address?: string | null
  /** Megabytes that it must stay below. */
  limit?: number
  onPick(file: File): void
  onDelete(): void
}

/** One photo that is taken or chosen, looked at and deleted. Where it goes is its page's affair. */
export function OnePhoto({ address, limit = Infinity, onPick, onDelete }: Props) {
  function pick(file: File) {
    const refusal = pictureRefusal(file, limit)
    if (refusal) toast(refusal)
    else onPick(file)
  }

  if (address) return <Preview address={address} onDelete={onDelete} />
  return (
    <label className="photo one-photo">
      <CameraOutline />
      <PictureInput aria-label="拍照或选择图片" onPick={pick} />
    </label>
  )
}

/** The large view goes with the photo, and stays where its page asks first and is told no. */
function Preview({ address, onDelete }: { address: string; onDelete(): void }) {
  const [isLarge, setLarge] = useState(false)
  useEscape(() => setLarge(false), isLarge)
  return (
    <div className="photo one-photo">
      <img src={address} alt="已选图片" onClick={() => setLarge(true)} />
      <button type="button" className="icon-button" aria-label="删除图片" onClick={onDelete}>
        <CloseOutline />
      </button>
      <ImageViewer
        image={address}
        visible={isLarge}
        onClose={() => setLarge(false)}
        renderFooter={() => (
          <div className="page-buttons">
            <Button onClick={() => setLarge(false)}>返回</Button>
            <Button color="danger" onClick={onDelete}>
              删除
            </Button>
          </div>
        )}
      />
    </div>
  )
}
