/*
 * Plays one film subsidy order through a single session, from the empty form to the deleted
 * record. The steps depend on one another: the form filled in the first is saved in the second,
 * its requests are compared in the third, and the stored record is signed anew and deleted in the
 * last. The two line cards are lazy locators, so the second can be named before its line exists.
 */
import type { Page } from '@playwright/test'
import { answerDialog, button, field, goBack, press, row, told } from '../screen'
import { expect, test } from '../shop'
import { choosePackage, lineCard, sign } from './recycling'

const title = (number: number) => `补贴商品（${number}）`

/**
 * The choice has to be followed by a space or the end of the button's name, so a longer name that
 * merely starts with it is not taken. It goes into the pattern unescaped.
 */
async function pick(page: Page, opener: RegExp, choice: string) {
  await button(page, opener).click()
  await button(page, new RegExp(`^${choice}( |$)`)).click()
}

test('a unit hands film out, back-dated and signed, and completes the record afterwards', async ({ shop, page }) => {
  async function refused(text: string) {
    await press(page, '保存')
    await told(page, text)
  }
  const [first, second] = [1, 2].map(number => lineCard(page, title(number)))
  await shop.control('past')
  await shop.signIn()

  await test.step('farmer, region and two kinds of film are entered', async () => {
    await shop.open('allMenu')
    await press(page, '地膜补贴')
    await press(page, '新增')
    await pick(page, /^会员$/, '周永福')
    await told(page, '附件列表')
    await refused('身份证号未填写')
    // The blank in front and the small x are changed on the way: the request carries the number
    // trimmed and with a capital X.
    await field(page, '身份证号').fill(' 33011019700101001x')
    // As when the list has not got the unit.
    await shop.store({ plasticFilmSubsidyStore: undefined })
    await page.reload()
    await pick(page, /^区域地址/, '小古城')
    await pick(page, /^所在村组/, '三组')
    await field(page, '备注').fill('春播')
    await choosePackage(page, title(1), '卷装', '去年结转')
    // Cut after five decimals, not rounded: 7.12345 is sent, where rounding would give 7.12346.
    await first.getByLabel('推广面积').fill('7.1234567')
    // 40.5 is sent as a quantity of 121.5, three times as much, and 121.5 × 9.8 makes the 1190.70
    // of the sum. The second line is wholly subsidised and adds nothing.
    await first.getByLabel('补贴数量').fill('40.5')
    await press(page, '新增')
    await second.getByText('可降解地膜').click()
    await choosePackage(page, title(2), '示范包', '试验田')
    await second.getByLabel('补贴数量').fill('2')
    // The signature is asked for before the second line's missing area, which is refused in the
    // next step.
    await refused('需要签名')
    await sign(page)
  })

  await test.step('the record asks for its day, and outlives a refusal', async () => {
    await expect(first).toContainText(/121\.50.*1190\.70/)
    await expect(page.locator('.sum-bar')).toContainText('1,190.70')
    await refused('请输入推广面积')
    await expect(second.locator('.wrong input')).toHaveAttribute('placeholder', '请输入推广面积')
    await second.getByLabel('推广面积').fill('1')
    async function backDate(answer: string) {
      await press(page, '保存')
      await answerDialog(page, '选择的商品需要补账', '确认')
      await page.getByRole('dialog').last().getByRole('button', { name: answer }).click()
      await expect(page.getByRole('dialog')).toBeHidden()
    }
    await backDate('取消')
    // Stands in for the server once; the next save gets through.
    await page.route('**/SWOrderPurchase/Add', route => route.fulfill({ json: { code: 0, msg: '本月已封账' } }), {
      times: 1,
    })
    await backDate('确定')
    await told(page, '本月已封账')
    await backDate('确定')
    await expect(page).toHaveURL(/plasticFilmSubsidy$/)
  })

  await test.step('it is sent as it was entered', async () => {
    const request = {
      ...{ orderType: 1, type: 2, giver: '周永福', memberId: 'm-3', remark: '春播', isFarmerSettlementFunds: false },
      ...{ idCord: '33011019700101001X', regionId: '86-330110101201', regionName: '小古城', villageGroup: '三组' },
      addOrderTime: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
      imgList: [{ attachmentType: 1 }, { attachmentType: 2 }],
      orderPurchaseGoods: [
        { quantity: 121.5, saleQuantity: 40.5, promotionArea: 7.12345, actualFee: 9.8, isAccount: true },
        { quantity: 0, saleQuantity: 2, actualFee: 24, isAllSubsidy: true },
      ],
    }
    // The refused and the stored request match the same object, so the refusal lost nothing. The
    // cancelled attempt sent nothing.
    expect(shop.sent('/SWOrderPurchase/Add')).toMatchObject([request, request])
  })

  await test.step('the stored record is signed anew, and deleted', async () => {
    await row(page, '1,190.70').getByText('周永福').click()
    await told(page, '小古城')
    await press(page, '删除签名')
    await answerDialog(page, '需要重新签名', '是')
    await told(page, '未签名')
    await goBack(page)
    await told(page, '需要交回人签名')
    await sign(page)
    const images = async () => (await shop.ledger()).recyclingOrders.pop()!.imgList.map(image => image.attachmentType)
    await expect.poll(images).toEqual([1, 2])
    await goBack(page)
    await row(page, '1,190.70').getByRole('button', { name: '删除' }).click()
    await answerDialog(page, '确认删除？', '是')
    await told(page, '删除成功')
    await goBack(page)
    await expect.poll(() => shop.stored('plasticFilmSubsidyStore')).toBeNull()
  })
})
