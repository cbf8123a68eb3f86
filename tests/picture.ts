import type { Page } from '@playwright/test'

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
