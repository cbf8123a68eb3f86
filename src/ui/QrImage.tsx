/*
 * Loads the QR library on demand and shows its drawing, three times as wide as displayed: 35 gives
 * 105 pixels.
 */
import { useEffect, useState } from 'react'

/** A text drawn as a QR code. */
export function QrImage({ text, size = 35 }: { text: string; size?: number }) {
  const [image, setImage] = useState('')
  useEffect(() => {
    let isCurrent = true
    import('qrcode')
      .then(({ toDataURL }) => toDataURL(text, { margin: 0, width: size * 3 }))
      .then(drawn => isCurrent && setImage(drawn))
    // Keeps a slow drawing of an earlier text from replacing the current one.
    return () => {
      isCurrent = false
    }
  }, [text, size])
  return <img src={image || undefined} width={size} height={size} alt={text} />
}
