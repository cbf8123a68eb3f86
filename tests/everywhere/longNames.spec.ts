import { expect, test } from '../shop'

const long = 'W'.repeat(60)

const tables = ['memberManager', 'hygl', 'huopinkucun']

test('a name without a blank pushes no page sideways', async ({ shop, page }) => {
  await shop.control('past')
  await shop.signIn()
  await page.route(/\/api\/|dispsearch/i, async route => {
    const text = await (await route.fetch()).text()
    await route.fulfill({
      contentType: 'application/json',
      body: text.replace(
        /("(?:goodsName|registerName|memberName|customerName|workContent)":"|"EnterpriseType":\[")[^"]*|水稻/g,
        `$1${long}`,
      ),
    })
  })
  await shop.store(
    {
      currentMember: { id: 'm-1', memberName: long },
      tempGoodsDetailList: { goodsName: long, tempDayGoodsList: [{ wareHouseName: long, goodsQuantity: 1 }] },
      pandianjiluOneData: { id: 'taking', goodsName: long },
    },
    'sessionStorage',
  )
  for (const address of [
    'memberDetail',
    'ziliao_huiyuanguanli_xq?id=m-1',
    'xiaoshou_lingshou_addZengPing_list?wareHouseId=ck-1',
    'xiaoshou_pifa_addZengPing_list?wareHouseId=ck-1',
    'wodeshangping_bj?id=1000',
    'zeroPriceGoods_bj?id=1000',
    'tempGoodsDetailList',
    'huopinkucun_shangpinpandianjilu',
    'huopinkucun_shangpinpandianjilu_xq',
    'xiaoshou_pifa_xzhp',
    'prescriptionAddCropList?pop=crop',
    'home_query_periphery',
    'intelligentAccounting_list',
    ...tables,
  ]) {
    await page.setViewportSize({ width: tables.includes(address) ? 1366 : 360, height: 740 })
    await shop.open(address)
    const body = page.locator('.page-body')
    await expect(
      body
        .getByText(long)
        .or(body.locator(`input[value="${long}"]`))
        .first(),
      address,
    ).toBeVisible()
    const overhang = await page
      .locator('.page-body, html')
      .evaluateAll(frames => Math.max(...frames.map(frame => frame.scrollWidth - frame.clientWidth)))
    expect.soft(overhang, address).toBe(0)
    await shop.open('index')
    await expect(page.getByText('首页', { exact: true })).toBeVisible()
  }
})
