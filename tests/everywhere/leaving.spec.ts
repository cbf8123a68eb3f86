/** What the page's arrow asks about unsaved work, the device's back key asks too, and leaves in the same way. */
import type { Page } from '@playwright/test'
import { answerDialog, field, plus, press, row, sellInCash } from '../screen'
import { expect, test } from '../shop'
import { askOffer, take } from '../subsidy/subsidy'

interface Case {
  page: string
  edit(page: Page): Promise<unknown>
  question: string
  leave: string
  leadsTo?: string
}

const cases: Case[] = [
  {
    page: 'zeroPriceCrop_bindGoods?cropId=crop-1',
    edit: page => row(page, '吡蚜酮').getByRole('button', { name: '解绑' }).click(),
    question: '绑定的修改还没有保存，确定离开吗？',
    leave: '离开',
    leadsTo: 'zeroPriceCrop',
  },
  {
    page: 'prescriptionAdd',
    edit: page => press(page, '添加诊断'),
    question: '确认返回将重置表单，请确认！',
    leave: '确定',
  },
  {
    page: 'suitAdd?id=suit-1',
    edit: page => field(page, '套装名').fill('除草两件套'),
    question: '确定放弃编辑套装吗？',
    leave: '确认',
    leadsTo: 'compositeGoodsManage',
  },
  {
    page: 'xiaoshou_lingshou_xzhp',
    edit: page => plus(page, '草甘膦水剂').click(),
    question: '确定要放弃订单吗？',
    leave: '放弃',
  },
  {
    page: 'yajin_xzhp',
    edit: page => plus(page, '草甘膦水剂').click(),
    question: '确定要放弃订单吗？',
    leave: '放弃',
    leadsTo: 'index',
  },
  {
    page: 'jinhuo_wyth_ddsp',
    edit: page => plus(page, '草甘膦水剂').click(),
    question: '确定要放弃订单吗？',
    leave: '放弃',
    leadsTo: 'index',
  },
  {
    page: 'onlineSale',
    edit: page => plus(page, '草甘膦水剂').click(),
    question: '确定要放弃订单吗？',
    leave: '放弃',
    leadsTo: 'index',
  },
  {
    page: 'subRetail',
    async edit(page) {
      await askOffer(page, '有机肥', '沈阿根', '水稻')
      await take(page, '商品有机肥', '2')
    },
    question: '确定要放弃订单吗？',
    leave: '放弃',
  },
]

test("the device's back key asks what the page's arrow asks", async ({ shop, page }) => {
  await shop.signIn()
  await shop.control('openProgramme')
  await shop.control('subsidyPoint')
  await shop.control('deposits', { 1000: 2 })
  for (const { page: name, edit, question, leave, leadsTo = 'xiaopiao' } of cases) {
    await test.step(name, async () => {
      await shop.open('xiaopiao')
      await shop.open(name)
      await edit(page)
      await page.goBack()
      await answerDialog(page, question, '取消')
      await expect(page).toHaveURL(new RegExp(`#/${name.replace(/\?.*/, '')}`))
      await page.goBack()
      await answerDialog(page, question, leave)
      await expect(page).toHaveURL(new RegExp(`#/${leadsTo}(\\?|$)`))
    })
  }
})

test('what was typed just before the back key is kept with the sale', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('xiaoshou_lingshou_xzhp')
  await sellInCash(page, '草甘膦水剂')
  const remark = field(page, '备注')
  await remark.evaluate(input => input.addEventListener('input', () => history.back(), { once: true }))
  await remark.press('7')
  await page.getByText('[匿名]', { exact: true }).click()
  await expect(remark).toHaveValue('7')
})
