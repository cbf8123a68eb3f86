/*
 * Follows packaging from the point's stock to the central point: trace codes are registered, stock
 * is put on a delivery note, the note is corrected, withdrawn or taken over. The first test is one
 * long story whose steps share a note and its codes, so each count depends on what earlier steps
 * added and removed. The other two stand alone, one with a made-up stock list and one with both
 * sides of a take-over. Amounts are read from the page where the prepared stock decides them, and
 * then expected again in the requests.
 */
import { picture } from '../picture'
import { answerDialog, button, field, goBack, press, pressTopmost, row, scannerOpens, search, told } from '../screen'
import { expect, type Shop, test } from '../shop'
import { chooseLot, loseAnswer, meetCentralPoint, sign } from './recycling'

test.use({ device: 'phone' })

/** On a page that has opened the scanner by itself. */
async function enterCodes(shop: Shop, ...codes: string[]) {
  // A scan needs an open scanner to receive it, so the first code has to wait for it.
  await scannerOpens(shop.page)
  for (const code of codes) await shop.scans(code)
}

/**
 * These names serve twice, to find the rows on the page and as the `specUnitName` expected in the
 * request.
 */
const bottles = '农药塑料瓶（300ml以下）'
const foil = '农药铝箔袋（散装）'

test('a point registers codes, delivers with them, corrects the note and withdraws it', async ({ shop, page }) => {
  await shop.control('past')
  await shop.signIn()

  await test.step('codes are scanned and typed, and one is deleted again', async () => {
    await shop.open('sourcecode')
    await press(page, '新增')
    // Codes differ by case, a repeated one is dropped and one of 21 characters is refused, which
    // leaves A1 and a1. The two typed ones, trimmed of their spaces, make four.
    await enterCodes(shop, 'A1', 'a1', 'A1', '1'.repeat(21))
    await told(page, '溯源码不符合标准')
    await press(page, '手动输入')
    await page.getByPlaceholder('输入溯源码').fill(' B700')
    await press(page, '确定')
    await press(page, '手动输入')
    await page.getByPlaceholder('输入溯源码').fill('3 ')
    await press(page, '确定')
    await told(page, '已录入（4）')
    await press(page, '提交')
    await expect(page).toHaveURL(/sourcecode$/)
    const codeNoList = ['A1', 'a1', 'B700', '3'].map(codeNo => ({ codeNo }))
    expect(shop.sent('/SWTraceCodeOrder/Add')).toEqual([{ codeNoList, id: '' }])
    // The row has to go although the answer to the deletion is lost, since the code is gone on the
    // server.
    await loseAnswer(page, 'SWTraceCodeOrder/Delete')
    await row(page, 'B700').getByRole('button', { name: '删除' }).click()
    await answerDialog(page, 'B700', '是')
    await expect(row(page, 'B700')).toHaveCount(0)
  })

  // Count and weight are read from the rows and handed to the later steps, which keeps the test
  // independent of how much stock was prepared.
  const { count, weight } = await test.step('stock is chosen for a note', async () => {
    // The retail cart lies under the same key.
    await shop.store({ xs_ls_gwc: [{ id: '1000', goodsName: '草甘膦', selectCount: 1 }] }, 'sessionStorage')
    await shop.open('xiaohui_danju')
    await press(page, '新增')
    await page.getByText('玻璃瓶').click()
    await told(page, '该商品已销售')
    await expect(button(page, '下一步')).toBeDisabled()
    await chooseLot(page, bottles)
    const count = Number(/数量：(\d+)/.exec(await row(page, bottles).innerText())![1])
    // The search hides the bottles, yet they must stay chosen: the sum below still contains both
    // lots.
    await search(page, '铝箔')
    await chooseLot(page, foil)
    // Stays a string, because the line sends it as displayed while the note's total is a number.
    const weight = /总重量：([\d.]+)/.exec(await row(page, foil).innerText())![1]
    await expect(page.locator('.sum-bar')).toContainText(`总数量 ${count} 个总重量 ${weight} kg`)
    await press(page, '下一步')
    await page.getByText('下次不再提示').click()
    await answerDialog(page, '接货人来接货才提交哟', '取消')
    // The notice was cancelled, but its box was ticked, so this second press goes on without it.
    await press(page, '下一步')
    return { count, weight }
  })

  await test.step('the note is made once, though its answer is lost', async () => {
    await field(page, '备注').fill('两袋')
    await press(page, '绑定溯源码')
    await scannerOpens(page)
    // An empty scan must not count as a code, which the refusal to submit shows.
    await shop.scans('')
    await press(page, '提交')
    await told(page, '请录入溯源码！')
    await shop.scans('a1')
    await shop.scans('A1')
    await press(page, '提交')
    await told(page, '溯源码（2）')
    await loseAnswer(page, 'SWOrderSale/Add')
    await press(page, '生成交货单')
    await answerDialog(page, '可能已经成功')
    await page.reload()
    // The draft has survived the reload. Pressing again must send the very same body, so that one
    // note results from two requests.
    await press(page, '生成交货单')
    await expect(page).toHaveURL(/xiaohui_danju$/)
    const [sent, again] = shop.sent('/SWOrderSale/Add')
    expect(again).toEqual(sent)
    // Bottles go by number and foil by weight, so only the bottles make up `totalQuantity` and
    // only the foil `totalWeight`; the bottles' own weight is sent as 0.
    expect(sent).toMatchObject({
      ...{ totalQuantity: count, totalWeight: Number(weight), remark: '两袋', actualAmount: sent.totalFee },
      codeNoList: [{ codeNo: 'a1' }, { codeNo: 'A1' }],
      orderSaleGoods: [
        { specUnitName: bottles, quantity: count, totalWeight: 0 },
        { specUnitName: foil, totalWeight: weight },
      ],
    })
  })

  const { deliveryNotes } = await shop.ledger()
  // `pop` also takes the new note out of this array, so the `find` further down can hit only an
  // older one.
  const { orderNo } = deliveryNotes.pop()!

  await test.step('codes and pictures are added and taken away', async () => {
    await page.getByText(orderNo).click()
    await press(page, '补加溯源码')
    await enterCodes(shop, '3')
    await page.route('**/AddTraceCodeByOrderSale', route => route.abort(), { times: 1 })
    await press(page, '提交')
    await told(page, '未补加成功的溯源码（1）')
    await goBack(page)
    // Of yesterday, so that the list has it no more on the first of a month.
    await shop.open(`xiaohui_danju_xq?id=${deliveryNotes.find(({ takenOver }) => !takenOver)!.id}`)
    // The code that failed belongs to the other note; here the button must offer a fresh addition,
    // not a repetition.
    await expect(button(page, '补加溯源码')).toBeVisible()
    await goBack(page)
    await page.getByText(orderNo).click()
    await press(page, '重新提交')
    // The two codes bound at the start and the repeated 3 make three; deleting a1 leaves two.
    await told(page, '溯源码（3）')
    await press(page, '删除a1')
    await answerDialog(page, '确定删除溯源码？', '是')
    await told(page, '溯源码（2）')
    const photo = await picture(page, 60, 40)
    await page.locator('input[type=file]').setInputFiles(photo)
    await told(page, '图片（1）')
    await page.locator('input[type=file]').setInputFiles(photo)
    await told(page, '图片已存在')
    // The same bytes are accepted under a new name, whereas the same file again was reported as
    // present.
    await page.locator('input[type=file]').setInputFiles({ ...photo, name: 'newer.png' })
    await told(page, '图片（2）')
    await loseAnswer(page, 'DelOrderImg')
    await press(page, '删除这张')
    await told(page, '可能已经删除')
    await told(page, '图片（1）')
    // The picture added last is the one on display, so it is the one deleted, and the first
    // remains.
    expect((await shop.ledger()).deliveryNotes.pop()!.imgList[0].imageUrl).not.toContain('newer')
    // The aborted attempt counts as sent too: one that failed and one that succeeded.
    expect(shop.sent('/AddTraceCodeByOrderSale')).toHaveLength(2)
  })

  await test.step('a code shows where its bag has been', async () => {
    await shop.open('packWasteTrace?id=3')
    await expect(page.locator('.adm-step-title')).toHaveText(['绑定', '交货'])
    await search(page, 'B700')
    await expect.poll(() => shop.sent('/GetTraceCodeNoFollow').pop()).toEqual({ codeNo: 'B700' })
    await search(page, 'A-1')
    await told(page, '请输入有效包装袋二维码')
    // The trailing space is trimmed, so the code is valid, but it was deleted in the first step
    // and has no history.
    await search(page, 'B700 ')
    await told(page, '未查询到更多数据')
  })

  await test.step('the note is withdrawn, and its stock can be chosen again', async () => {
    await page.goBack()
    // As when the central point was quicker: the note is shown as it is by now.
    const refusal = { json: { code: 0, msg: '交货已完成，不能修改' } }
    await page.route('**/SWOrderSale/Del?*', route => route.fulfill(refusal), { times: 1 })
    await press(page, '撤销')
    // Read before the dialog is answered, because the refusal makes the page fetch the note again,
    // exactly once.
    const readBefore = shop.sent('/SWOrderSale/GetDetail').length
    await answerDialog(page, orderNo, '是')
    await expect.poll(() => shop.sent('/SWOrderSale/GetDetail').length).toBe(readBefore + 1)
    await press(page, '撤销')
    await answerDialog(page, orderNo, '是')
    await expect(page).toHaveURL(/xiaohui_danju$/)
    await press(page, '新增')
    await expect(row(page, foil)).toContainText(weight)
    // The stock is back, but the earlier choice must not be: nothing is selected until a row is
    // tapped.
    await expect(button(page, '下一步')).toBeDisabled()
  })

  await test.step('a note without lines is not made', async () => {
    await chooseLot(page, foil)
    await press(page, '下一步')
    await pressTopmost(page, '删除')
    await answerDialog(page, '确认删除该条记录？', '确认')
    await press(page, '生成交货单')
    await told(page, '交货明细不能为空')
    await goBack(page)
    // Deleting the line on the note must also untick the lot in the picker, or the two would
    // disagree.
    await expect(row(page, foil).locator('input')).not.toBeChecked()
  })
})

test('of two lots of one kind, the one that is tapped is delivered', async ({ shop, page }) => {
  // All lots share one `specUnitId`, so a choice that went by it would mix them up; the `id` and
  // the weight alone tell them apart, and the sold lot stands first.
  const lot = { goodsName: foil, specUnitId: 'spec-3', chargingtype: 2, chargingtypename: '重量', actualFee: 6 }
  const data = [
    { ...lot, id: 'old', goodsWeight: 9, isSale: true },
    { ...lot, id: 'first', goodsWeight: 2 },
    { ...lot, id: 'second', goodsWeight: 3 },
  ]
  await page.route('**/SWStock/GetSaleStock', route => route.fulfill({ json: { code: 1, data } }))
  await shop.signIn()
  await shop.open('xiaohui_danju')
  await press(page, '新增')
  await row(page, '3.000 kg').click()
  await answerDialog(page, '3.000 kg')
  await expect(page.locator('.sum-bar')).toContainText('总重量 3.000 kg')
  await row(page, '2.000 kg').click()
  await answerDialog(page, '2.000 kg')
  // After both were chosen, unticking the heavier one has to leave exactly the 2.000 kg of the
  // other.
  await row(page, '3.000 kg').getByRole('checkbox').click()
  await expect(page.locator('.sum-bar')).toContainText('总重量 2.000 kg')
})

test("the central point scans the point's code, and its take-over completes the note", async ({ shop, page }) => {
  await shop.control('past')
  const { deliveryNotes, traceCodes } = await shop.ledger()
  const note = deliveryNotes.find(({ takenOver }) => !takenOver)!
  // The code must be one bound to this note, as its deletion is tried and its history read after
  // the take-over.
  const { codeNo } = traceCodes.find(({ bound }) => bound?.noteId === note.id)!
  await shop.signIn()
  await meetCentralPoint(shop)
  await row(page, '玻璃瓶').getByLabel('回收数量').fill('150')
  await sign(page)
  await press(page, '收货')
  await told(page, '收货成功')

  // The central point was acting until now; the point signs in again to see its own note.
  await shop.signIn()
  await shop.open(`xiaohui_danju_xq?id=${note.id}`)
  // The received 150 replaces the noted quantity in all sums: 48.00 is 0.32 apiece by default and
  // 45.00 is 0.30 apiece in fact.
  await expect(page.locator('.details').first()).toContainText(/已完成.*总数量150 个默认总价48.00 元实际总价45.00 元/)
  await press(page, '补加溯源码')
  await told(page, '交货已完成，无法补加！')
  await press(page, `删除${codeNo}`)
  await told(page, '交货已完成，无法删除！')
  await expect(button(page, /撤销|添加图片/)).toHaveCount(0)
  await shop.open('xiaohui_xzhp')
  await expect(page.getByRole('listitem')).toHaveText([/玻璃瓶.*数量：10 个/])
  await shop.open(`packWasteTrace?id=${codeNo}`)
  // The take-over adds two steps to the binding and delivery that a code shows before it.
  await expect(page.locator('.adm-step-title')).toHaveText(['绑定', '交货', '收货', '入库'])
})
