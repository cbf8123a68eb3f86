/** A sale as the subsidy server takes it: in fen. */

import { only } from '../../core/records'
import { toMoney } from '../../core/values/money'
import { cartTotal, dosageWeight, fen, hundredths, isByPackage, lineAmount, withoutDust } from '../amounts'
import type { SubsidyCartLine } from '../records'
import { dosageOf } from './limits'
import { cartOf, type Sale } from './sale'

/**
 * Builds the order from the cart lines alone; rows that are merely on offer stay out. The goods
 * cost is the same figure as the total. A missing project or farmer does not throw here, it leaves
 * its fields undefined.
 */
export function saleOrder(sale: Sale, comm: string, orderTime: string) {
  const { project, orgId, farmer } = sale
  const lines = cartOf(sale)
  // Turned into fen once, for the whole cart. Two lines of 8.325 and one of 50 make 6665, though
  // either of the first two goes out as 832 by itself.
  const totalAmount = fen(cartTotal(lines))
  return {
    id: '',
    orderNo: '',
    orderTime,
    projectId: project?.id,
    orgId,
    farmerId: farmer?.farmerId,
    name: farmer?.legalPersonName,
    codeNo: farmer?.codeNo,
    farmerContactsId: farmer?.id,
    legalPersonName: farmer?.legalPersonName,
    contactInformation: farmer?.contactInformation,
    idCard: farmer?.idCard,
    totalAmount,
    totalGoodsCostAmount: totalAmount,
    totalReturnAmount: '',
    status: 1,
    signTickets: '',
    cerCardPhoto: '',
    comm,
    sendId: '',
    sendName: '',
    sendTime: '',
    detailAddRequst: lines.map(line => orderLine(sale, line)),
  }
}

/**
 * The price stays that of a package even when the line is sold by its other unit: 2.5 千克 out of a
 * 3 千克 package at 10 has `goodsPrice` 1000, `totalAmout` 832 and, with a `convertScale` of 2,
 * `saleConvertScale` '5'.
 */
function orderLine(sale: Sale, line: SubsidyCartLine) {
  // Goods without a dosage for this farmer send it as empty text.
  const dosage = dosageOf(sale, line)
  const totalAmout = fen(lineAmount(line))
  return {
    orderNo: '',
    goodsId: line.id,
    ...only(line, 'goodsType', 'goodsSubType', 'goodsName', 'registerNumber', 'registerName', 'manufacturerName'),
    ...only(line, 'specMetering', 'specUnit', 'convertScale', 'packageUnit', 'goodsPic', 'qrCode', 'comm'),
    goodsPrice: hundredths(toMoney(line.goodsPrice) * 100),
    guidCode: '',
    saleCount: String(line.saleCount),
    saleUnit: line.saleUnit ?? '',
    saleConvertScale: String(withoutDust(toMoney(line.convertScale) * toMoney(line.saleCount))),
    plantId: sale.crop?.plantId,
    plantName: sale.crop?.plantName,
    pest: '',
    // In grams or millilitres, whatever its unit says.
    useDosage: dosage ? dosageWeight(dosage) : '',
    useUnit: dosage?.useUnit ?? '',
    useConvertScale: line.convertScale,
    totalAmout,
    goodsCostAmount: totalAmout,
    coverPlantArea: '0',
    saleType: isByPackage(line) ? 1 : 2,
  }
}
