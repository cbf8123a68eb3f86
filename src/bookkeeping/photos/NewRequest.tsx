/*
 * Sends photos of paper documents off to be booked. Chosen files are held on the device with a
 * local address for the tiles; on confirmation they are uploaded, and their public addresses go
 * with the store and the kind of document into one booking request. The map of stored files
 * outlives a failed attempt, so a retry uploads only what is still missing. After success the form
 * is emptied for the next request.
 */
import { Button } from 'antd-mobile'
import { type ReactNode, useState } from 'react'
import { kept } from '../../core/keys'
import { visitSignal } from '../../core/navigation/visit'
import { create } from '../../core/servers/book'
import { publicAddress } from '../../core/servers/upload'
import { samplePhotoUrls } from '../../core/settings'
import { confirm, success, toast } from '../../core/tell'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { asOptions } from '../../ui/choices/options'
import { FormFrame } from '../../ui/forms/FormPage'
import { enlarge } from '../../ui/pictures/enlarge'
import { type Intake, registrationPictures } from '../../ui/pictures/intake'
import { PictureTiles } from '../../ui/pictures/PictureTiles'
import { accepts, takePicture } from '../../ui/pictures/takePicture'
import { useSubmit } from '../../ui/submit'
import { operating } from '../operating'
import { Thumbnails } from '../Thumbnails'
import { Progress } from './Progress'
import { PURCHASES, SALES } from './request'

const paperPhotos: Intake = {
  folder: 'erp/IntelligentAccounting/',
  refusal: registrationPictures.refusal,
  busyText: '图片上传中...',
  lostMsg: '图片上传失败',
}

/** A photo stays on the device until the request is made. */
function held(file: File) {
  // An object address keeps the file's data alive in the browser until it is revoked, which
  // happens here when the visit's signal aborts. Revoking sooner would break a tile or an enlarged
  // picture that still uses it.
  const address = URL.createObjectURL(file)
  visitSignal().addEventListener('abort', () => URL.revokeObjectURL(address))
  return { address, file }
}

/**
 * All at once; their addresses in the order in which they arrived. One that fails fails all. What is `stored` is not
 * stored again, so that a second try is known as the same request.
 */
async function uploadImages(files: File[], stored: Map<File, string>) {
  // The map is keyed by the File object, not by its name or content, so the same photo chosen anew
  // may be uploaded again.
  const missing = files.filter(file => !stored.has(file))
  // Each file is entered as soon as its own upload is done, so those that succeed beside a failing
  // one are kept. If A and C arrive and B fails, the next try uploads B alone.
  await Promise.all(missing.map(async file => stored.set(file, publicAddress(await takePicture(file, paperPhotos)))))
  toast('图片上传成功')
  // A Map lists its entries in the order of insertion, so the example above gives A, C, B, and
  // gives the same again on a further try. The filter leaves out files that were uploaded earlier
  // but have since been removed from the tiles.
  return [...stored].filter(([file]) => files.includes(file)).map(([, address]) => address)
}

export function NewRequest(frame: { title: string; actions: ReactNode }) {
  const [kind, setKind] = useState(SALES)
  const [photos, setPhotos] = useState<ReturnType<typeof held>[]>([])
  // Kept in state and changed in place: the same map must survive every render, and a new entry
  // need not draw anything.
  const [stored] = useState(() => new Map<File, string>())
  const { submit } = useSubmit()

  // Handed to create and also called after it. A second run does no harm, as it sets the same
  // values.
  function finish() {
    setPhotos([])
    setKind(SALES)
  }

  async function addIntelligentAccounting() {
    if (photos.length === 0) return toast('请上传图片')
    // Nothing is uploaded before this is confirmed, and a refusal leaves the chosen photos as they
    // are.
    if (!(await confirm('确定后将开始识别，是否继续?'))) return
    const chosen = photos.map(({ file }) => file)
    // A failed upload throws here, so no request is booked with part of the photos, and the tiles
    // remain for another try.
    const files = JSON.stringify(await uploadImages(chosen, stored))
    await create({
      name: `${kind}图片`,
      url: '/Api/StoreChargingStrategy/ERPIntelligentAccounting',
      about: kind,
      data: { storeId: kept.storeId.get(), files, contentVal: kind },
      via: operating,
      lostMsg: '系统错误',
      finish,
    })
    success('操作成功')
    finish()
  }

  return (
    <FormFrame
      {...frame}
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => void submit(addIntelligentAccounting)}>
            上传图片
          </Button>
        </div>
      }
    >
      <Progress />
      <section className="card narrow">
        <ChoiceButtons options={asOptions([SALES, PURCHASES])} value={kind} onChange={setKind} />
        <PictureTiles
          pictures={photos}
          most={5}
          accepted={files => files.filter(file => accepts(file, paperPhotos))}
          tooMany={() => '最多上传5张图片'}
          onAdd={files => setPhotos([...photos, ...files.map(held)])}
          onOpen={place =>
            enlarge(
              photos.map(({ address }) => address),
              place,
            )
          }
          onDelete={place => setPhotos(photos.filter((_, other) => other !== place))}
        />
      </section>
      <section className="card narrow soft">
        <b>注意：</b>
        <div>请上传图片的文件格式为JPG、JPEG、PNG、GIF等常见格式，且图片大小不超过10MB</div>
        <div>最多上传5张图片。图片需保证清晰，示例图如下：</div>
        <Thumbnails photos={samplePhotoUrls} />
      </section>
    </FormFrame>
  )
}
