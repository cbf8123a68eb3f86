import { Button } from 'antd-mobile'
import { useEffect, useRef, useState } from 'react'
import SignaturePad from 'signature_pad'
import { host } from '../../core/host/host'
import { back, getUrlParam } from '../../core/navigation/address'
import { GivenUp } from '../../core/servers/server'
import { uploadAddress, uploadOSSCustomBucket } from '../../core/servers/upload'
import { loading, success, toast } from '../../core/tell'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { recyclingKeys } from '../keys'
import { saveOrderPictures } from '../orders/orderWork'
import { ADD_ORDER_IMAGES } from '../pictures/orderImages'
import { keptPictures } from '../pictures/useOrderPictures'
import './eleSign.css'

/** Across for the signature, and upright again. The wide screen of a counter terminal stands across already, and stays so. */
const turnScreen = (to: 1 | 2) => host()?.isWideScreen?.() !== '2' && host()?.chgOrientation?.(to)

/**
 * The giver signs on the screen. The picture's address goes into `imgPng`; with the arguments
 * `orderId` and `edit` it also joins the images of an order that exists already.
 */
export default function Signature() {
  const canvas = useRef<HTMLCanvasElement>(null)
  const pad = useRef<SignaturePad>(undefined)
  const [isSigned, setIsSigned] = useState(false)
  const { submit, pending } = useSubmit()

  useEffect(() => {
    turnScreen(1)
    // Without a ground the ink could not be seen where a picture is shown large, which is on black.
    const drawing = new SignaturePad(canvas.current!, { backgroundColor: '#fff' })
    drawing.addEventListener('endStroke', () => setIsSigned(true))
    pad.current = drawing
    const adapt = () => fitToScreen(canvas.current!, drawing)
    adapt()
    window.addEventListener('resize', adapt)
    return () => {
      window.removeEventListener('resize', adapt)
      drawing.off()
      turnScreen(2)
    }
  }, [])

  function clear() {
    pad.current?.clear()
    setIsSigned(false)
  }

  async function confirm() {
    const edit = getUrlParam('edit')
    // The order's whole list is replaced, so its attachments must be at hand.
    const pictures = edit === ADD_ORDER_IMAGES && keptPictures(getUrlParam('orderId'))
    if (edit && !pictures) return toast('数据提交失败')
    const address = await store(canvas.current!)
    if (pictures) await saveOrderPictures(getUrlParam('orderId')!, pictures, { ...pictures, signature: address })
    recyclingKeys.imgPng.set(address)
    success('签名成功')
    back()
  }

  return (
    <Page
      title="签名"
      onBack={null}
      foot={
        <div className="page-buttons">
          <Button onClick={() => back()}>返回</Button>
          <Button onClick={clear}>清除</Button>
          <Button color="primary" disabled={!isSigned} loading={pending} onClick={() => submit(confirm)}>
            确定
          </Button>
        </div>
      }
    >
      <canvas ref={canvas} className="signature" aria-label="签名区" />
      {!isSigned && <p className="soft signature-hint">请在空白处签名</p>}
    </Page>
  )
}

/** Gives the canvas the pixels of its place, which change when the screen is turned, and draws what was signed again. */
function fitToScreen(canvas: HTMLCanvasElement, drawing: SignaturePad) {
  const strokes = drawing.toData()
  const density = window.devicePixelRatio || 1
  canvas.width = canvas.offsetWidth * density
  canvas.height = canvas.offsetHeight * density
  canvas.getContext('2d')!.scale(density, density)
  drawing.fromData(strokes)
}

async function store(canvas: HTMLCanvasElement): Promise<string> {
  const drawing = await new Promise<Blob>(resolve => canvas.toBlob(blob => resolve(blob!), 'image/png'))
  const file = new File([drawing], `file_${Date.now()}.png`, { type: 'image/png' })
  try {
    return uploadAddress(await loading(uploadOSSCustomBucket(file, 'erp/waste/'), { covered: true }))
  } catch {
    toast('数据提交失败')
    throw new GivenUp()
  }
}
