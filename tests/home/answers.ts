import type { Shop } from '../shop'

/** Lets an ERP action answer something of its own. */
export const answers = (shop: Shop, action: string, answer: object) =>
  shop.page.route(`**/${action}`, route => route.fulfill({ json: { code: 1, msg: '', data: null, ...answer } }))

export const noReminders = (shop: Shop) => answers(shop, 'GoodsStock/GoodsStockTempMessage', { data: false })
