/** Packaging that a farmer hands back: counted or weighed, and paid at no more than the programme's fee. */

import { type NumberShape, whole } from '../../core/input/typedNumber'
import { decimal } from '../../core/values/money'
import { defaultFeeOf, type FormLine, isWeighed, type OrderProfile, sentLine } from '../form/orderForm'

const isCounted = (line: FormLine) => line.package && !isWeighed(line)

export const quantityShape = (line: FormLine): NumberShape => (isCounted(line) ? whole : {})

export const measureOf = (line: FormLine) => (isWeighed(line) ? '重量' : '数量')

export const collection: OrderProfile = {
  type: 1,
  name: '回收单',
  texts: {
    title: '我要收货',
    line: '固废回收',
    giver: '交回人姓名',
    phone: '交回人电话',
    sum: '回收费合计',
    noGiver: '交回人姓名未填写',
    noPhone: '交回人电话未填写',
    noSignature: '需要交回人签名',
    noLine: '请填写回收信息',
  },
  // Or the point would pay a fee that the region pays to the giver's card.
  ownChecks: [[own => own.isFarmerSettlementFunds === undefined, '尚未获取本地区的收款方式，请稍后重试']],
  blankLine: { quantity: '', actualFee: '' },
  lineChecks: [
    [
      'quantity',
      // It may have been typed before its package was chosen.
      line => decimal(line.quantity).eq(0) || (isCounted(line) && line.quantity.includes('.')),
      line => `请输入正确的回收${measureOf(line)}`,
    ],
    ['actualFee', line => decimal(line.actualFee).gt(defaultFeeOf(line)), '回收单价不能大于默认单价'],
  ],
  sentLine,
}
