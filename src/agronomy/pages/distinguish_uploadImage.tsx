import { Button } from 'antd-mobile'
import { useState } from 'react'
import { back, open } from '../../core/navigation/address'
import { whileHere } from '../../core/navigation/visit'
import { postForm } from '../../core/servers/server'
import { confirm, loading, toast, yesOrNo } from '../../core/tell'
import { FormFrame } from '../../ui/forms/FormPage'
import { WRONG_KIND } from '../../ui/pictures/intake'
import { useSubmit } from '../../ui/submit'
import { OnePhoto } from '../diagnosis/OnePhoto'
import { keptPhoto, pickedPhoto } from '../diagnosis/photo'
import type { Candidate } from '../diagnosis/records'
import { recognitionKeys } from '../keys'

/** The photo in which a pest is to be recognised. */
export default function RecognitionPhoto() {
  const crop = recognitionKeys.cropType.get()
  const [photo, setPhoto] = useState(keptPhoto)
  const { submit, pending } = useSubmit()

  async function pick(file: File) {
    const picked = await loading(whileHere(pickedPhoto(file).catch(() => undefined)), { covered: true })
    if (!picked) return toast(WRONG_KIND)
    recognitionKeys.imgUrl.set(picked.address)
    setPhoto(picked)
  }

  async function remove() {
    if (!(await confirm('确认删除？', { title: '删除', ...yesOrNo, destroys: true }))) return
    recognitionKeys.imgUrl.remove()
    setPhoto(undefined)
  }

  async function recognize(file: File) {
    const url = `/Api/CropPestImageDistinguish/Distinguish?CropEnName=${encodeURIComponent(crop?.cropEnName ?? '')}`
    recognitionKeys.distinguishResult.set(await postForm<Candidate[]>(url, 'file', file))
    open('distinguish_result')
  }

  function leave() {
    recognitionKeys.imgUrl.remove()
    back()
  }

  return (
    <FormFrame
      title="识别-上传图片"
      onBack={leave}
      foot={
        <div className="page-buttons">
          <Button
            color="primary"
            disabled={!photo}
            loading={pending}
            onClick={() => photo && submit(() => recognize(photo.file))}
          >
            确定并进行病虫害分析
          </Button>
        </div>
      }
    >
      <section className="card narrow">
        <p>
          当前选择的作物：<b>{crop?.cropCnName}</b>
        </p>
        <OnePhoto address={photo?.address} onPick={pick} onDelete={remove} />
        <p className="soft">{photo ? '点击图片，可放大查看' : '请上传要识别的病虫草害图片'}</p>
      </section>
    </FormFrame>
  )
}
