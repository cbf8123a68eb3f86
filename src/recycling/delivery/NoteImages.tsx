/*
 * Shows the pictures of a delivery note in a slider and, while the note awaits its take-over, lets
 * the user add or delete them. Both actions run inside `submit` and end in `change`, which posts,
 * then calls `reload`. An addition posts the full list, so it fetches the newest note first. A
 * deletion sends one id, picked by the position that the slider reported last.
 */
import { useEffect, useRef, useState } from 'react'
import { $http } from '../../core/servers/server'
import { plainName, uploadAddress } from '../../core/servers/upload'
import { lostDeletionMsg, lostMsg, success, toast } from '../../core/tell'
import { RowButton } from '../../ui/buttons'
import { storePictures } from '../../ui/pictures/intake'
import { PictureInput } from '../../ui/pictures/PictureInput'
import { PictureSlider } from '../../ui/pictures/PictureSlider'
import { accepts, takePicture } from '../../ui/pictures/takePicture'
import { useSubmit } from '../../ui/submit'
import { ADD_ORDER_IMAGES } from '../pictures/orderImages'
import '../trace/CodeList.css'
import { awaitsTakeOver } from './delivery'
import type { DeliveryNoteRecord } from './records'

const intake = { ...storePictures, folder: 'erp/waste/' }

/** The storage puts a GUID and the time before it. */
const chosenName = (address: string) => address.replace(/^.*\/([\da-f-]{36}\d{14})?/, '')

interface Props {
  note: DeliveryNoteRecord
  /** The note as the server has it now. An added picture goes out with all others, a colleague's too. */
  newest(): Promise<DeliveryNoteRecord | null>
  /** Follows each change, a lost one too. */
  reload(): void
}

const imagesOf = ({ imgList }: DeliveryNoteRecord) => (imgList ?? []).filter(({ imageUrl }) => imageUrl)

/** The pictures of a note, added and deleted one at a time while it awaits its take-over. */
export function NoteImages({ note, newest, reload }: Props) {
  const images = imagesOf(note)
  const isOpen = awaitsTakeOver(note)
  const chooser = useRef<HTMLInputElement>(null)
  const [shown, setShown] = useState(0)
  // Another list begins at its first picture.
  const listed = images.map(({ id }) => id).join()
  // Deleting the last of three pictures would otherwise leave `shown` at 2 while only 0 and 1
  // exist, and `images[shown]` would be undefined at the next deletion.
  useEffect(() => setShown(0), [listed])
  const { submit } = useSubmit()

  async function change(url: string, data: object, done: string, lost = lostMsg) {
    // `finally` reloads after a failure too, but passes the rejection on, so the success message
    // appears only when the request went through.
    await $http({ url, data, loading: 'covered', lostMsg: lost }).finally(reload)
    success(done)
  }

  async function add(file: File) {
    if (!accepts(file, intake)) return
    const name = plainName(file.name)
    // An address may carry the name plain or percent-encoded, so both forms are compared.
    if (images.some(({ imageUrl }) => [name, encodeURIComponent(name)].includes(chosenName(imageUrl))))
      return toast('图片已存在')
    const added = { imageUrl: uploadAddress(await takePicture(file, intake)) }
    // Fetched after the upload, as late as possible, so that pictures added meanwhile are in the
    // list. Without a note nothing is posted.
    const current = await newest()
    if (!current) return
    // The new picture comes first and all are renumbered from 1: two existing ones move to 2 and
    // 3.
    const imgList = [added, ...imagesOf(current)].map((image, place) => ({ ...image, orderNum: place + 1 }))
    await change(ADD_ORDER_IMAGES, { orderId: note.id, orderType: 0, imgList }, '上传成功！')
  }

  const remove = () =>
    change('/Api/SWOrderPurchase/DelOrderImg', { id: images[shown].id }, '删除成功！', lostDeletionMsg('图片'))

  if (!isOpen && images.length === 0) return null
  return (
    <section className="card" aria-label="图片">
      <div className="ends">
        <b>{`图片（${images.length}）`}</b>
        {isOpen && (
          <div>
            {images.length > 0 && <RowButton text="删除这张" onClick={() => submit(remove)} />}
            <RowButton text="添加图片" onClick={() => chooser.current?.click()} />
            <PictureInput ref={chooser} hidden onPick={file => submit(() => add(file))} />
          </div>
        )}
      </div>
      <PictureSlider key={listed} pictures={images} onShow={setShown} />
    </section>
  )
}
