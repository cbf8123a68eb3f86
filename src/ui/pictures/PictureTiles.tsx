import { AddOutline, CloseOutline } from 'antd-mobile-icons'
import type { ChangeEvent, ReactNode } from 'react'
import { toast } from '../../core/tell'
import './PictureTiles.css'
import { Thumbnail } from './Thumbnail'

interface Props {
  pictures: { address: string; shown?: string; sign?: ReactNode }[]
  most: number
  accept?: string
  /** Those of the chosen files that are taken; tells why the others are not. */
  accepted(files: File[]): File[]
  /** Said when there is no room for so many of them. */
  tooMany(left: number): string
  onAdd(files: File[]): unknown
  onOpen(place: number): unknown
  onDelete(place: number): unknown
}

/** Pictures that can be added, looked at and taken away, wherever they are kept. */
export function PictureTiles({ pictures, most, accept = 'image/*', accepted, tooMany, ...tiles }: Props) {
  function choose({ target }: ChangeEvent<HTMLInputElement>) {
    const files = accepted([...(target.files ?? [])])
    // Or the same picture could not be chosen again after a failure.
    target.value = ''
    const room = most - pictures.length
    if (files.length > room) toast(tooMany(files.length - room))
    if (files.length > 0) tiles.onAdd(files.slice(0, room))
  }
  return (
    <div className="picture-list">
      {pictures.map(({ address, shown, sign }, place) => (
        <div key={address}>
          <Thumbnail {...{ address, shown }} name={`图片${place + 1}`} onOpen={() => tiles.onOpen(place)} />
          {sign && <span className="picture-sign">{sign}</span>}
          <button type="button" aria-label={`删除图片${place + 1}`} onClick={() => tiles.onDelete(place)}>
            <CloseOutline />
          </button>
        </div>
      ))}
      {pictures.length < most && (
        <label>
          <AddOutline />
          <input type="file" aria-label="添加图片" accept={accept} multiple={most > 1} onChange={choose} />
        </label>
      )}
    </div>
  )
}
