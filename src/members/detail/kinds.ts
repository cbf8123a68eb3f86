/** What the detail shows of a member, by the way on which it was reached. */
import type { FactName } from './facts'

export interface DetailKind {
  contact: FactName[]
  identity: FactName[]
  figures: FactName[]
}

/** From a list of members: what he has bought, and what he owes. */
export const fromList: DetailKind = {
  contact: ['number', 'phone', 'regionPath', 'address'],
  identity: ['nation', 'birthday', 'idCardNo', 'organ', 'validity', 'entered', 'lastSale'],
  figures: ['sales', 'returns', 'spent', 'owed', 'creditLimit', 'points'],
}

/** From a sale: who he is, and what he can pay with. */
export const fromSale: DetailKind = {
  contact: ['number', 'phoneToDial', 'region', 'address', 'boundStore'],
  identity: ['sex', 'nation', 'birthday', 'idCardNo', 'organ', 'validity', 'picture'],
  figures: ['balance', 'creditLimit', 'points', 'platformScore'],
}
