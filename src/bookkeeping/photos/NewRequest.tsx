import { Button, ImageUploader, type ImageUploadItem } from 'antd-mobile'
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
import { accepts, takePicture } from '../../ui/pictures/takePicture'
import { useSubmit } from '../../ui/submit'
import { operating } from '../operating'
import { Thumbnails } from '../Thumbnails'
import { Progress } from './Progress'
import { PURCHASES, SALES } from './request'
import '../../ui/pictures/PictureList.css'

const paperPhotos: Intake = {
  folder: 'erp/IntelligentAccounting/',
  refusal: registrationPictures.refusal,
  busyText: '图片上传中...',
  lostMsg: '图片上传失败',
}

/** A photo stays on the device until the request is made. */
async function held(file: File): Promise<ImageUploadItem> {
  const url = URL.createObjectURL(file)
  visitSignal().addEventListener('abort', () => URL.revokeObjectURL(url))
  return { url, extra: file }
}

/**
 * All at once; their addresses in the order in which they arrived. One that fails fails all. What is `stored` is not
 * stored again, so that a second try is known as the same request.
 */
async function uploadImages(files: File[], stored: Map<File, string>) {
  const missing = files.filter(file => !stored.has(file))
  await Promise.all(missing.map(async file => stored.set(file, publicAddress(await takePicture(file, paperPhotos)))))
  toast('图片上传成功')
  return [...stored].filter(([file]) => files.includes(file)).map(([, address]) => address)
}

export function NewRequest(frame: { title: string; actions: ReactNode }) {
  const [kind, setKind] = useState(SALES)
  const [photos, setPhotos] = useState<ImageUploadItem[]>([])
  const [stored] = useState(() => new Map<File, string>())
  const { submit } = useSubmit()

  function finish() {
    setPhotos([])
    setKind(SALES)
  }

  async function addIntelligentAccounting() {
    if (photos.length === 0) return toast('请上传图片')
    if (!(await confirm('确定后将开始识别，是否继续?'))) return
    const chosen = photos.map(({ extra }) => extra)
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
        <ImageUploader
          className="picture-list"
          multiple
          maxCount={5}
          value={photos}
          onChange={setPhotos}
          beforeUpload={file => (accepts(file, paperPhotos) ? file : null)}
          upload={held}
          onCountExceed={() => toast('最多上传5张图片')}
          preview={false}
          onPreview={place =>
            enlarge(
              photos.map(({ url }) => url),
              place,
            )
          }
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
