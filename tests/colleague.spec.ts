/** Two people edit one record: who saves last changes only what he has changed. */
import type { Page } from '@playwright/test'
import { field, press, pressTopmost, row } from './screen'
import { expect, type Shop, test } from './shop'

interface Form {
  page: string
  /** From the page to the open form. */
  opens?(page: Page): Promise<unknown>
  /** What the form loads, and where it saves. */
  loads: string
  saves: string
  saveButton?: string
  /** In the body of the save: what a colleague has changed meanwhile, and what is changed here. */
  theirs: object
  /**
   * Must not overlap with the colleague's fields, or the last comparison could not tell whose
   * change has won.
   */
  mine: object
  edits(page: Page): Promise<unknown>
}

const turn = (page: Page, name: string) => page.getByRole('switch', { name }).click()

const forms: Record<string, Form> = {
  "a branch's rights": {
    page: 'branchManage',
    opens: page => press(page, '权限设置'),
    loads: '/BranchStore/GetBranchStoreEntity',
    saves: '/Member/SetAll',
    saveButton: '确定',
    theirs: { isSetDelete: true, isSetCreditAmount: true },
    mine: { isGoodsState: true },
    edits: page => turn(page, '查看商品进货价'),
  },
  'a crop without markup': {
    page: 'zeroPriceCrop',
    opens: page => row(page, '水稻').getByText('编辑').click(),
    loads: '/ZeroPriceCrop/GetList',
    saves: '/ZeroPriceCrop/Edit',
    saveButton: '确定',
    theirs: { state: false, onePrice: '45' },
    mine: { smallType: '谷物' },
    edits: page => field(page, '作物小分类 *').fill('谷物'),
  },
}

/**
 * The wait for the answer starts before the tap, as a quick answer would otherwise be missed. A
 * refused save fails here, not in a later comparison.
 */
async function save(page: Page, { saves, saveButton = '保存' }: Form) {
  const answered = page.waitForResponse(response => response.url().includes(saves))
  await pressTopmost(page, saveButton)
  expect(await (await answered).json()).toMatchObject({ code: 1 })
}

/**
 * Some forms load with their page and others when they are opened, so the wait spans both steps.
 */
async function open(shop: Shop, form: Form) {
  const loaded = shop.page.waitForResponse(response => response.url().includes(form.loads))
  await shop.open(form.page)
  await form.opens?.(shop.page)
  return (await (await loaded).json()).data
}

for (const [name, form] of Object.entries(forms)) {
  test(`${name}: a save leaves what a colleague has changed, and an untouched one everything`, async ({
    shop,
    page,
  }) => {
    await shop.signIn()
    const stored = await open(shop, form)
    await save(page, form)
    // The body of a save without edits is the base for the colleague's save and for the expected
    // result.
    const untouched = shop.sent(form.saves).pop()
    await shop.open('index')

    expect(await open(shop, form)).toEqual(stored)
    // This has to happen after the form was loaded and before it is saved: the form on screen
    // still shows the old values, and a save that sent them all back would undo the colleague's
    // work.
    await shop.colleagueSends(form.saves, { ...untouched, ...form.theirs })
    await form.edits(page)
    await save(page, form)
    // For the crop, the body must carry the colleague's price of 45 together with the 谷物 typed
    // here, and otherwise equal the untouched save.
    expect(shop.sent(form.saves).pop()).toEqual({ ...untouched, ...form.theirs, ...form.mine })
  })
}
