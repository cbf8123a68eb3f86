/*
 * Follows one recycling record through making, editing and deleting, and compares the form with
 * the requests sent and the server's ledger. The steps share one page and one record: the second
 * leaves the editor open for the third, and the third leaves the record's details open for the
 * deletion. The record as first stored is kept as the measure for what a later edit may change.
 */
import type { Page } from '@playwright/test'
import { answerDialog, field, goBack, press, pressTopmost, row, told } from '../screen'
import { expect, test } from '../shop'
import { lineCard } from './recycling'

const card = (page: Page, number: number) => lineCard(page, `固废回收（${number}）`)

/**
 * The values come in the order pack, size, unit, material, quantity, price. Choices are found by
 * the text of an empty field, so this fits a line whose choices are still open. The default price
 * is filled in by the form, not typed here; waiting for it keeps a save from overtaking it.
 */
async function fillLine(page: Page, number: number, [pack, spec, unit, material, quantity, fee]: string[]) {
  const line = card(page, number)
  for (const [label, choice] of Object.entries({ 包装单位: pack, 包装规格: unit, 材质: material })) {
    await line.getByText(`请选择${label}`).click()
    await page.locator('.option-sheet').getByText(choice, { exact: true }).click()
  }
  await line.getByPlaceholder('请输入包装规格').fill(spec)
  await line.getByPlaceholder('请输入回收数量').fill(quantity)
  await line.getByPlaceholder('请输入实际单价').fill(fee)
  await expect(line.getByPlaceholder('请输入默认单价')).not.toHaveValue('')
}

async function pickMember(page: Page, name: string) {
  await press(page, '会员')
  await page.getByRole('button', { name }).click()
  await expect(field(page, '交回人')).toHaveValue(name)
}

test('a record is made with a member and two lines, edited with another, and deleted', async ({ shop, page }) => {
  // Reads the ledger anew at each call, so that states before and after a step can be compared.
  const records = async () => (await shop.ledger()).recyclingRecords
  await shop.signIn()

  await test.step('it is stored once, though its answer is lost', async () => {
    await shop.open('recovery')
    await press(page, '新增')
    await field(page, '备注').fill('田头')
    // The 1.5 is refused on saving and becomes 12, which gives 12 × 0.6 + 4 × 0 = 7.20 in the
    // list.
    await fillLine(page, 1, ['瓶/罐', '500', '毫升', '玻璃', '1.5', '0.6'])
    await press(page, '新增')
    await card(page, 2).getByText('种子').click()
    await fillLine(page, 2, ['袋', '30', '克', '塑料', '4', '0'])
    await pickMember(page, '陈大山')
    await press(page, '保存')
    await answerDialog(page, '请输入正确的回收数量')
    await card(page, 1).getByPlaceholder('请输入回收数量').fill('12')
    // The record is stored although the page hears nothing. The next save asks instead of sending,
    // so a single request is found below.
    await shop.control('fault', { path: 'Recycle/Add', kind: 'loseAnswer' })
    await press(page, '保存')
    await answerDialog(page, '可能已经成功')
    await press(page, '保存')
    await press(page, '已核对，已成功')
    await expect(row(page, '陈大山')).toContainText('7.20')
    const bottles = { goodsType: '农药', pack: '瓶/罐', spec: '500', specUnit: '毫升', material: '玻璃' }
    const bags = { goodsType: '种子', pack: '袋', spec: '30', specUnit: '克', material: '塑料' }
    expect(shop.sent('/Recycle/Add')).toEqual([
      {
        ...{ giver: '陈大山', phone: '13900000001', remark: '田头', memberId: 'm-1' },
        items: [
          { ...bottles, quantity: '12', actualFee: '0.6', defaultFee: 0.5 },
          { ...bags, quantity: '4', actualFee: '0', defaultFee: 0.1 },
        ],
      },
    ])
  })

  const [stored] = await records()

  // A member picked in a form that was left by the device's key is none of the next one's.
  const edit = async () => {
    await row(page, '陈大山').getByText('陈大山').click()
    await told(page, '回收时间')
    await pressTopmost(page, '编辑')
  }

  await test.step('a member from a form that was left is not taken over', async () => {
    await edit()
    await pickMember(page, '周永福')
    await page.goBack()
    await edit()
    await press(page, '保存')
    await told(page, '编辑成功')
    // Had the member of the abandoned form been taken over, the record would now differ from the
    // one first stored.
    expect(await records()).toEqual([stored])

    await edit()
  })

  await test.step('a line is deleted, and another member picked', async () => {
    await card(page, 1).getByRole('button', { name: '删 除' }).click()
    // A typed name outlives a visit to the member list that ends without a choice.
    await field(page, '交回人').fill('陈小山')
    await press(page, '会员')
    await told(page, '孙桂芳')
    await goBack(page)
    await expect(field(page, '交回人')).toHaveValue('陈小山')
    await pickMember(page, '孙桂芳')
    await press(page, '保存')
    // The new name in the list shows that the save is through before the ledger is read.
    await row(page, '孙桂芳').getByText('孙桂芳').click()
    expect(await records()).toMatchObject([{ memberId: 'm-2', remark: '田头', items: [stored.items[1]] }])
  })

  await test.step('it is deleted after a refusal', async () => {
    await told(page, '回收时间')
    // The refusal holds for one request; the second attempt empties the list.
    await shop.control('fault', { path: 'Recycle/Delete', kind: 'refuse', msg: '记录已锁定' })
    await press(page, '删除')
    await answerDialog(page, '您确定要删除这条信息吗?', '确认')
    await answerDialog(page, '记录已锁定')
    await press(page, '删除')
    await answerDialog(page, '您确定要删除这条信息吗?', '确认')
    await told(page, '共 0 条')
  })
})
