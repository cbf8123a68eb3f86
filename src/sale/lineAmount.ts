import type Big from 'big.js'
import { type Amount, decimal } from '../core/values/money'
import type { Price } from './prices'

/** What a line of a sale comes to at one of its prices. */
export const lineAmount = (line: { selectCount: Amount } & { [Name in Price]?: Amount }, price: Price): Big =>
  decimal(line[price]).times(decimal(line.selectCount))
