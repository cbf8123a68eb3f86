import { choose } from '../core/tell'
import { toThousands } from '../core/values/money'
import { type Bill, isGivenAway, type MoneyFields } from './settlement'

/** Asks before goods go out, or come in, for nothing: a discount outlasts the lines that it was for. */
export async function mayGiveAway(bill: Bill, fields: MoneyFields): Promise<boolean> {
  if (!isGivenAway(bill, fields)) return true
  const question = `优惠 ${toThousands(fields.discount)} 元后，本单应付 0.00 元，确定提交吗？`
  return Boolean(await choose(question, '优惠金额', ['确定提交']))
}
