/** What happens while a sale stands open: in another tab, at a colleague's counter, or to the session. */
import type { Page } from '@playwright/test'
import { answerDialog, field, payInCash, press, submitOrder, takeAndGoOn, told } from '../screen'
import { expect, type Shop, test } from '../shop'

const goods = '草甘膦水剂'

/**
 * Leaves the sale one press short of being booked, with one bottle, a member and cash. The tests
 * below start from there.
 */
async function checkOut({ page }: Shop) {
  await takeAndGoOn(page, goods)
  await page.getByText('陈大山').click()
  await payInCash(page)
}

/** As a browser duplicates a tab: with a copy of the session's store. */
async function duplicate(page: Page) {
  // Spread into a plain object, since only plain data can be carried from one page to the other.
  const session = await page.evaluate(() => ({ ...sessionStorage }))
  const copy = await page.context().newPage()
  // A page of the same origin, so that the session's store can be filled before the shop starts in
  // the new tab and reads it.
  await copy.goto('/demo/empty')
  await copy.evaluate(kept => void Object.assign(sessionStorage, kept), session)
  await copy.goto(page.url())
  return copy
}

/**
 * State and total of all documents in the ledger, so comparing with a single pair also proves that
 * nothing was booked twice.
 */
const sales = async (shop: Shop) => (await shop.ledger()).documents.map(({ state, total }) => [state, total])

test.beforeEach(async ({ shop }) => {
  await shop.signIn('clerk')
  await shop.open('xiaoshou_lingshou_xzhp')
  await checkOut(shop)
})

test('a duplicated tab leaves the cart to the first', async ({ shop, page }) => {
  const copy = await duplicate(page)
  await expect(copy).toHaveURL(/#\/index/)
  // The cart is cleared in the copy's store alone: the first tab can still book its bottle at
  // 13.30.
  expect(await copy.evaluate(() => sessionStorage.getItem('xs_ls_gwc'))).toBeNull()
  await submitOrder(page)
  await told(page, '订单生成成功')
  expect(await sales(shop)).toEqual([['done', 13.3]])
})

async function signInAsOwner(page: Page) {
  await page.getByPlaceholder('请输入手机号').fill('13800000001')
  await page.getByPlaceholder('请输入密码').fill('demo1234')
  await press(page, '登录')
}

test('a checkout does not go on in the name of who signs in in another tab, once that has cleared the cache', async ({
  page,
}) => {
  // A second page of the same context shares localStorage with the first, but has a sessionStorage
  // of its own.
  const other = await page.context().newPage()
  await other.goto('/#/shezhi')
  await other.getByText('清除缓存').click()
  await press(other, '确定')
  await signInAsOwner(other)
  // The first tab is not touched here. It has to notice the other's sign-in by itself, leave the
  // checkout and drop the cart.
  await expect(page).toHaveURL(/#\/index/)
  expect(await page.evaluate(() => sessionStorage.getItem('xs_ls_gwc'))).toBeNull()
})

test('what is saved after another tab has signed out is refused, and not in doubt', async ({ shop, page }) => {
  await shop.signIn()
  await shop.open('wodecangku')
  await press(page, '新增仓库')
  await page.getByLabel('仓库名称：').fill('河边仓')
  const other = await page.context().newPage()
  await other.goto('/#/wode')
  await other.getByText('退出登录').click()
  await press(other, '确定')
  await expect(other.getByPlaceholder('请输入密码')).toBeVisible()
  await press(page, '确定')
  await answerDialog(page, '您的登录已过期')
  await expect(page.getByPlaceholder('请输入密码')).toBeVisible()
  // The refusal is a clear answer, so nothing is noted as unsettled for this store.
  expect(await shop.stored('unsettled:doubtsstore-1')).toBeNull()
})

test('a payment that goes on in another tab is left to it', async ({ shop, page }) => {
  let answer = () => {}
  // Resolves once the payment's request has arrived. The handler then keeps it open until `answer`
  // is called, and `answer` gets its real function only at that moment.
  const isHeld = new Promise<void>(held =>
    page.route('**/RetailSalesOrder/Add', async route => {
      held()
      await new Promise<void>(resolve => {
        answer = resolve
      })
      await route.continue()
    }),
  )
  await submitOrder(page)
  // The copy must be made while the payment is under way; before this point the request might not
  // have been sent.
  await isHeld
  const copy = await duplicate(page)
  await answerDialog(copy, '另一个窗口正在收款')
  await expect(copy).toHaveURL(/#\/index/)
  // Lets the held request go on to the server, and the first tab finishes the sale that it began.
  answer()
  await told(page, '订单生成成功')
  expect(await sales(shop)).toEqual([['done', 13.3]])
})

// Run twice: signing in from the page where the shop has put the user, and after a step back from
// it.
for (const isLeft of [false, true])
  test(`a sale goes on where the end of the session broke it off${isLeft ? ', after the back key too' : ''}`, async ({
    shop,
    page,
  }) => {
    await field(page, '优惠金额').fill('2.3')
    // The session ends on the server's side while the checkout is open, so the shop learns of it
    // only when it submits.
    await shop.control('expire')
    await submitOrder(page)
    await answerDialog(page, '您的登录已过期')
    await expect(page).toHaveURL(/#\/login/)
    if (isLeft) await page.goBack()
    await page.getByPlaceholder('请输入手机号').fill('13800000002')
    await page.getByPlaceholder('请输入密码').fill('demo1234')
    await page.getByRole('button', { name: '登录', exact: true }).click()
    // The discount was typed before the break, so finding it again shows that the checkout came
    // back as it was. 13.30 − 2.30 makes the 11 that is booked.
    await expect(field(page, '优惠金额')).toHaveValue('2.3')
    await submitOrder(page)
    await told(page, '订单生成成功')
    expect(await sales(shop)).toEqual([['done', 11]])
  })

test.describe('with a printer', () => {
  test.use({ device: 'phone' })

  test('the receipt tells the balance and the points that a colleague has left', async ({ shop, page }) => {
    await page.getByRole('switch', { name: '打印小票' }).click()
    // The colleague's sale takes 45 of the member's 50 after this checkout was opened. The receipt
    // must say 5.00, which the page can know only by asking again.
    await shop.control('sell', {
      memberId: 'm-1',
      deduction: 45,
      points: 7,
      lines: [{ goodsId: '1010', count: 5, price: 10 }],
    })
    await submitOrder(page)
    await told(page, '订单生成成功')
    await expect.poll(async () => (await shop.printed()).join()).toContain('会员账户余额：5.00')
    const { accountScore } = await shop.booked('1000', 'm-1')
    expect((await shop.printed()).join()).toContain(`累计积分：${accountScore}.00`)
  })
})

test('a sale in cash does not wait long for an account that does not answer', async ({ shop, page }) => {
  // The handler neither answers nor passes the request on, so it stays open for the whole test.
  // The sale has to succeed without it.
  await page.route('**/GetMemberById*', () => {})
  await submitOrder(page)
  await told(page, '订单生成成功')
  expect(await sales(shop)).toEqual([['done', 13.3]])
})

test('goods that a colleague has taken off the shelf are named in the cart', async ({ page }) => {
  // Sent past the shop's own pages with the clerk's token, so the open cart is not told that its
  // goods have gone.
  await page.evaluate(() => {
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    const body = JSON.stringify({ id: '1000', shelves: false })
    return fetch('/demo/erp/Api/Goods/GoodsShelves', { method: 'POST', headers, body })
  })
  await press(page, '添加商品')
  await answerDialog(page, `${goods}已下架或删除，请从购物车中删除`)
})

test.describe('with a payment terminal', () => {
  test.use({ device: 'paymentTerminal' })

  test('no money is taken unasked for the bottle that a colleague has just sold', async ({ shop, page }) => {
    // Sixty is the whole stock of these goods, so the bottle in the open cart is no longer there
    // when the sale is submitted.
    await shop.control('sell', { lines: [{ goodsId: '1000', count: 60, price: 14 }] })
    await submitOrder(page)
    await answerDialog(page, `${goods}库存不足，收款后订单可能无法提交`, '取消')
    // After the refusal the terminal must not have been asked for anything; the kind is undefined
    // when there is no question.
    expect(await page.evaluate(() => window.demoHost.question?.kind)).toBeUndefined()
  })
})
