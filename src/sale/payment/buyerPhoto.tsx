/** The photo of the buyer, where a region asks for one. */
import { useRef } from 'react'
import { Dialog } from '../../core/Panel'
import { publicAddress } from '../../core/servers/upload'
import { askOver } from '../../ui/overlay'
import { buyerPhoto } from '../../ui/pictures/intake'
import { PictureInput } from '../../ui/pictures/PictureInput'
import { accepts, takePicture } from '../../ui/pictures/takePicture'

/** Has the buyer photographed, and answers the stored photo's address; undefined when none was taken. Fails when it was lost. */
export async function takeBuyerPhoto(): Promise<string | undefined> {
  const file = await askOver<File>(answer => <PhotoQuestion answer={answer} />)
  return file && accepts(file, buyerPhoto) ? publicAddress(await takePicture(file, buyerPhoto)) : undefined
}

/** It stays while the camera is open: a web view doesn't tell when that is left without a photo. */
function PhotoQuestion({ answer }: { answer(file?: File): void }) {
  const chooser = useRef<HTMLInputElement>(null)
  return (
    <>
      <PictureInput ref={chooser} hidden capture="environment" onPick={answer} />
      <Dialog
        title="提示"
        content="根据相关政策规定，销售订单需要上传购买人照片，请上传！"
        answers={[
          { text: '上传', look: 'main', onClick: () => chooser.current?.click() },
          { text: '取消', onClick: () => answer() },
        ]}
      />
    </>
  )
}
