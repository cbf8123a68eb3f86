/*
 * Renders a sale of one line through the real opening and totals, and looks for pieces of the
 * resulting HTML.
 */
import { expect, test } from 'vitest'
import { anonymousBuyer } from '../../members/buyer'
import { memberPrices } from '../prices'
import type { CartLine } from '../records'
import { openCheckout } from './checkoutEvents'
import { renderHTML } from './customerDisplay'
import { calculatemoney } from './totals'

const render = (goodsName: string, buyer = anonymousBuyer) => {
  const line = { id: '1', goodsName, retailPrice: 12, memberPrice: 10, selectCount: 3, deposit: 1 } as CartLine
  const sale = { lines: [line], buyer, salesman: { id: '', userName: '' }, yajinKg: true, myScore: 1 }
  const state = openCheckout(sale, memberPrices)
  return renderHTML(state, calculatemoney(state))
}

test('the display shows what is left to pay, deposit included', () => {
  // Goods are 3 × 12 = 36, and a deposit of 1 on each of the 3 makes 39.
  expect(render('甲维盐')).toContain('<dt>实付金额：</dt><dd>￥39.00</dd>')
})

test('lines are shown at what this buyer pays for them', () => {
  const buyer = { id: 'm', memberName: '郑散客', accountAmount: 0 }
  expect(render('甲维盐')).toContain('<td>￥36.00</td>')
  // Grade '0' is charged retail like a passing buyer, though he has an account; grade '1' pays 3 ×
  // 10 = 30.
  expect(render('甲维盐', { ...buyer, memberGrade: '0' })).toContain('<td>￥36.00</td>')
  expect(render('甲维盐', { ...buyer, memberGrade: '1' })).toContain('<td>￥30.00</td>')
})

test('a goods name cannot become a part of the page', () => {
  // The name is still shown, but its `<` is written as `&#60;`, so no tag begins.
  expect(render('<img src=x onerror="VideZu.exit()">')).not.toContain('<img')
})
