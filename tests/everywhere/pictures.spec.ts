/*
 * Uploads a picture and writes a signature in the browser, then checks what was stored by loading
 * it again and reading its pixels. Both tests share one helper, which measures an image and two of
 * its corners, so size, mark and background are judged from the result and not from the upload.
 */
import type { Page } from '@playwright/test'
import { oversizedPicture, picture } from '../picture'
import { told, writeSignature } from '../screen'
import { expect, test } from '../shop'

/** The size of a stored picture, and how bright its lower left and its upper right corner get at most. */
const look = (page: Page, address: string) =>
  page.evaluate(async address => {
    const image = new Image()
    image.src = address
    await image.decode()
    const { naturalWidth: width, naturalHeight: height } = image
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const brush = canvas.getContext('2d')!
    brush.drawImage(image, 0, 0)
    // Pixels come as red, green, blue and alpha. Each fourth value is left out, because the alpha
    // of an opaque pixel is 255 and would hide the brightness of the colours.
    const brightest = (x: number, y: number) =>
      Math.max(...brush.getImageData(x, y, 150, 40).data.filter((_, i) => i % 4 < 3))
    return { width, height, marked: brightest(0, height - 40), plain: brightest(width - 150, 0) }
  }, address)

test('a picture over 10 MB is refused; a smaller one is drawn to size, marked, stored and shown', async ({
  shop,
  page,
}) => {
  await shop.signIn('branch')
  await shop.open('updateStoreImage')
  const chooser = page.locator('input[type=file]').first()

  await chooser.setInputFiles(oversizedPicture())
  await told(page, '图片大小必须小于10M')

  await chooser.setInputFiles(await picture(page, 2000, 1000))
  const shown = page.locator('.picture-list img')
  // For one frame the stored picture stands beside the one that was being sent.
  await expect(shown.first()).toHaveAttribute('src', /erp\/StoreInfo\/.*1\.png$/)
  await expect(shown).toHaveCount(1)
  const { width, height, marked, plain } = await look(page, (await shown.getAttribute('src'))!)
  // The sides are halved from 2000 by 1000, so the proportions stay. The upper right corner stays
  // dark, below 90, while the mark lifts the lower left above 120.
  expect([width, height]).toEqual([1000, 500])
  expect(plain).toBeLessThan(90)
  expect(marked).toBeGreaterThan(120)

  // The back key closes the large view, and leaves the unsaved picture where it is.
  await shown.click()
  const large = page.locator('.adm-image-viewer-content')
  await expect(large).toBeVisible()
  // Going back in the history does what the device's back key does.
  await page.evaluate(() => history.back())
  await expect(large).toHaveCount(0)
  await expect(shown).toHaveCount(1)
  await shown.click()
  await page.getByRole('button', { name: '删除', exact: true }).click()
  await expect(shown).toHaveCount(0)
})

test('a signature is stored for the page that asked, and joins an order through one call only', async ({
  shop,
  page,
}) => {
  await shop.signIn()
  const sign = async (address: string) => {
    await shop.open(address)
    await writeSignature(page)
  }
  const signature = () => page.evaluate(() => sessionStorage.getItem('imgPng'))

  // The edit parameter decodes to /Api/Member/Delete. A signature must not be sent to whatever
  // call an address names, so this fails and nothing is stored.
  await sign('eleSign?orderId=1&edit=%2FApi%2FMember%2FDelete')
  await told(page, '数据提交失败')
  expect(await signature()).toBeNull()

  await sign('eleSign')
  await expect(page).not.toHaveURL(/#\/eleSign$/)
  expect(await signature()).toMatch(/erp\/waste\/.*file_\d+\.png$/)
  // An empty transparent corner would read as 0, so 255 shows that the signature has a white
  // ground.
  expect((await look(page, (await signature())!)).plain).toBe(255)
})
