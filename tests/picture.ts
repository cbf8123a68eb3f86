import { writeFileSync } from 'node:fs'
import { type Page, test } from '@playwright/test'

/** A plain dark picture. */
export async function picture(page: Page, width: number, height: number) {
  const address = await page.evaluate(
    ([width, height]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height })
      const brush = canvas.getContext('2d')!
      brush.fillStyle = '#204020'
      brush.fillRect(0, 0, width, height)
      return canvas.toDataURL('image/png')
    },
    [width, height],
  )
  return { name: '执照 #1.png', mimeType: 'image/png', buffer: Buffer.from(address.split(',')[1], 'base64') }
}

/** A file of 10 MB. It lies on the disk: a buffer would be copied into the page byte by byte, for many seconds. */
export function oversizedPicture() {
  const path = test.info().outputPath('a.jpg')
  writeFileSync(path, Buffer.alloc(10 * 1024 * 1024))
  return path
}
