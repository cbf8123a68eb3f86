/*
 * Takes a store from having no recycling unit to a stored and edited one, through the editor that
 * the menu opens. What is chosen there is laid aside in the device's storage until it is saved or
 * given up, and the tests read that storage beside the requests. The steps build on each other:
 * the place found for the first address is the one that the later update must still carry.
 */
import { answerDialog, button, field, goBack, press, told } from '../screen'
import { expect, test } from '../shop'

test('a store without a unit is led through its editor, and then finds itself on the map', async ({ shop, page }) => {
  const address = page.getByPlaceholder('请填写详细地址')
  await shop.signIn()

  await test.step('the menu leads to the editor', async () => {
    await shop.open('allMenu')
    await press(page, '回收点信息')
    await told(page, '暂无回收点信息')
    await expect(field(page, '单位名称')).toHaveValue('春生农资店')
  })

  await test.step('a wrong phone number is refused', async () => {
    // Typed key by key, seven digits without an area code leave the button disabled. The number
    // with an x gets past the button and is refused on saving.
    await field(page, '联系电话').fill('')
    await field(page, '联系电话').pressSequentially('1234567')
    await expect(button(page, '保存')).toBeDisabled()
    await field(page, '联系电话').fill('0571-12x4567')
    await press(page, '保存')
    await answerDialog(page, '您输入的电话号码不正确')
    await field(page, '联系电话').fill('0571-1234567')
  })

  await test.step("a late answer about the region does not replace the address's place", async () => {
    // The map answers for the region only after the address has been found.
    let answerRegion = () => {}
    const isLate = new Promise<void>(resolve => (answerRegion = resolve))
    // The region's name stands encoded in the request's URL, so the pattern is built from the
    // encoded form.
    await page.route(new RegExp(encodeURIComponent('安吉县')), route => isLate.then(() => route.continue()))
    await page.getByRole('button', { name: /单位地区/ }).click()
    await page.getByRole('tab', { name: '杭州市' }).click()
    await page.getByText('湖州市').click()
    await page.getByText('安吉县').click()
    await expect(address).toHaveValue('浙江省湖州市安吉县')
    // The region is laid aside as soon as it is chosen, before anything is sent.
    expect(await shop.stored('address')).toBe('&&&&&&浙江省湖州市安吉县')
    await address.fill('德清路8号')
    await address.blur()
    await expect(page.locator('.place-map')).toContainText('德清路8号')
    // Listening starts before the answer is released, or it could be missed. The save has to come
    // after it, so that a wrongly replaced place would show in the request.
    const lateAnswer = page.waitForResponse(new RegExp(encodeURIComponent('安吉县')))
    answerRegion()
    await lateAnswer
    await press(page, '保存')
  })

  await test.step('the unit is stored with its place', async () => {
    await expect(page).toHaveURL(/#\/allMenu/)
    expect(shop.sent('/SWDepartment/Add')).toMatchObject([
      {
        id: 'store-1',
        regionId: '86-33/86-3305/86-330523',
        townCode: '',
        longitude: '119.98',
        latitude: '30.54',
        type: 3,
      },
    ])
    // Saving clears what was laid aside.
    expect([await shop.stored('address'), await shop.stored('hasWasteAddress')]).toEqual([null, null])
  })

  await test.step('what was laid aside comes back, and an unknown address has no place', async () => {
    await press(page, '回收点信息')
    await expect(page.locator('.place-map')).toContainText('德清路8号')
    await press(page, '编 辑')
    // The arrow gives up what was laid aside. Any other way out keeps it.
    await field(page, '单位名称').fill('写错了的名称')
    await press(page, '暂存')
    await goBack(page)
    await answerDialog(page, '暂存的内容将被清除', '返回')
    await press(page, '编 辑')
    await expect(field(page, '单位名称')).toHaveValue('春生农资店')
    await field(page, '单位名称').fill('春生回收点')
    // An address that the map does not know leaves the unit where it was, and is not shown there.
    const unknown = `老供销社旧址北面第三间仓库${'，请从南门进'.repeat(4)}`
    await address.fill(unknown)
    await address.blur()
    await told(page, '暂无详细区域数据，您任然可以保存信息')
    await expect(page.locator('.place-map')).toBeHidden()
    await press(page, '保存')
    await expect(page.locator('.details')).toContainText('春生回收点')
    // A single update is expected, so laying aside sends nothing. The coordinates are those of the
    // earlier address.
    expect(shop.sent('/SWDepartment/Update')).toMatchObject([
      { address: unknown, longitude: '119.98', latitude: '30.54' },
    ])

    await press(page, '编 辑')
    await press(page, '暂存')
    // Leaving through the menu instead of the arrow keeps what was laid aside for the editor
    // opened next.
    await shop.open('allMenu')
    await shop.open('wasteStoreInfoEdit')
    // The field shows the region in front, although the update carried the address without it.
    await expect(address).toHaveValue(`浙江省湖州市安吉县${unknown}`)
  })

  // The unit is the owner's alone.
  await shop.signIn('clerk')
  expect(await shop.stored('hasWasteAddress')).toBeNull()
})
