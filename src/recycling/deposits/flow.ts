/** A line of the flow of deposits: what it was, and which way its money went. */
import { type Amount, decimal } from '../../core/values/money'
import { type DepositFlowRow, REFUNDED, TAKEN } from './records'

type Typed = Pick<DepositFlowRow, 'depositType' | 'depositTypeName'>

export const typeName = ({ depositType, depositTypeName }: Typed) =>
  depositType === TAKEN ? '收押金' : depositType === REFUNDED ? '退押金' : (depositTypeName ?? '其他')

/** The server sends all amounts without a sign, and names the types that are neither: a cancelled sale pays out too. */
export const signed = (row: Typed, amount: Amount) =>
  /^(?!撤销).*退押金/.test(typeName(row)) ? decimal(amount).times(-1) : decimal(amount)
