import { kept } from '../../core/keys'
import { whileHere } from '../../core/navigation/visit'
import { GivenUp } from '../../core/servers/server'
import { type StoredFile, uploadOSSCustomBucket } from '../../core/servers/upload'
import { loading, lostMsg, toast } from '../../core/tell'
import { now, timeText } from '../../core/values/time'
import { fileRefusal, type Intake, scaled } from './intake'

/** Whether a chosen file is one to take in; tells why not. */
export function accepts(file: File, intake: Intake): boolean {
  const refusal = fileRefusal(file, intake)
  if (refusal) toast(refusal)
  return !refusal
}

/**
 * Draws a picture anew and stores it, with the page covered so that nothing is saved without it. Fails
 * when it was lost; the user has been told.
 */
export async function takePicture(file: File, intake: Intake): Promise<StoredFile> {
  const store = async () => uploadOSSCustomBucket(await prepared(file, intake), intake.folder, intake.noToken)
  try {
    return await loading(whileHere(store()), { covered: true, text: intake.busyText })
  } catch {
    toast(intake.lostMsg ?? lostMsg)
    throw new GivenUp()
  }
}

async function prepared(file: File, intake: Intake): Promise<File> {
  const name = intake.nameOf?.(file) ?? file.name
  const type = 'image/jpeg'
  if (!intake.shorterSide || !file.type.startsWith('image/')) return file
  return new File([await drawn(file, intake.shorterSide, intake)], name, { type })
}

/** A picture drawn anew as a JPEG. */
export async function drawn(
  file: File,
  shorterSide: number,
  { keepsUpTo = 0, mark }: Partial<Intake> = {},
): Promise<Blob> {
  const picture = await read(file)
  const size: [number, number] = [picture.naturalWidth, picture.naturalHeight]
  const [width, height] = file.size > keepsUpTo ? scaled(...size, shorterSide) : size
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const brush = canvas.getContext('2d')!
  // A JPEG has no transparency: what shines through would turn black.
  brush.fillStyle = '#fff'
  brush.fillRect(0, 0, width, height)
  brush.drawImage(picture, 0, 0, width, height)
  if (mark) {
    brush.fillStyle = 'rgba(255,255,255,0.55)'
    brush.font = '13px 微软雅黑'
    brush.fillText(kept.cookieUserInfo.get()?.[mark] ?? '', 10, height - 26)
    brush.font = '11px 微软雅黑'
    brush.fillText(timeText(now()), 10, height - 10)
  }
  return new Promise((resolve, reject) =>
    canvas.toBlob(blob => (blob ? resolve(blob) : reject(new Error('not drawn'))), 'image/jpeg', mark ? 0.8 : 1),
  )
}

function read(file: File): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const picture = new Image()
    const address = URL.createObjectURL(file)
    const release = () => URL.revokeObjectURL(address)
    picture.onload = () => {
      release()
      resolve(picture)
    }
    picture.onerror = () => {
      release()
      reject(new Error('not a picture'))
    }
    picture.src = address
  })
}
