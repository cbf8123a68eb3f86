/** The cards to which the recycling programme pays: a store's own, and those of farmers. */
import type { BankCardRecord } from '../../src/recycling/records'
import { refuse } from '../refuse'
import { membersOf } from './members'
import { HEAD } from './stores'
import type { Past, Seed, World } from './world'

interface BankCard extends BankCardRecord {
  id: string
  /** A card has one of these two. */
  storeId?: string
  farmerPhone?: string
}

declare module './world' {
  interface World {
    bankCards: BankCard[]
  }
}

export const seed: Seed = { bankCards: () => [] }

const banks = [
  { digits: '6228', bankTypeName: '丰禾农业银行', bankTypeCode: 'FHNY' },
  { digits: '6217', bankTypeName: '苕溪农商银行', bankTypeCode: 'TXNS' },
  { digits: '6222', bankTypeName: '径山村镇银行', bankTypeCode: 'JSCZ' },
]

export const bankOf = (number: string) => banks.find(({ digits }) => number.startsWith(digits))

export const cardsOf = (world: World, storeId: string) => world.bankCards.filter(card => card.storeId === storeId)

export const cardOf = (world: World, storeId: string, id: unknown) =>
  cardsOf(world, storeId).find(card => card.id === id) ?? refuse('银行卡不存在')

/** Adds a card, or puts it in the place of the one with its id. Its holder has each number once, and one default. */
export function keepCard(world: World, card: BankCard) {
  if (!/^[1-9]\d{14,}$/.test(card.bankCardNumber ?? '')) refuse('银行卡号不正确')
  const others = world.bankCards.filter(
    ({ id, storeId, farmerPhone }) => id !== card.id && storeId === card.storeId && farmerPhone === card.farmerPhone,
  )
  if (others.some(other => other.bankCardNumber === card.bankCardNumber)) refuse('该银行卡已绑定')
  if (card.isDefault) for (const other of others) other.isDefault = false
  const known = world.bankCards.find(({ id }) => id === card.id)
  if (known) Object.assign(known, card)
  else world.bankCards.push(card)
}

/** Whoever is known to the store has a card by now; only a new farmer is asked for one. */
export const past: Past = (world, { daysAgo }) => {
  if (daysAgo > 0) return
  const farmers = membersOf(world, HEAD).filter(({ phone }) => phone)
  const cards = [
    { storeId: HEAD, cardName: '王春生', bankCardNumber: '6228000012345678901', isDefault: true, remark: '回收补贴' },
    { storeId: HEAD, cardName: '王春生', bankCardNumber: '6217000098765432', isDefault: false },
    ...farmers.map(({ name, phone }) => ({
      farmerPhone: phone,
      cardName: name,
      bankCardNumber: `62220000${phone}`,
      isDefault: true,
    })),
  ]
  for (const card of cards) {
    const { bankTypeName: bankName, bankTypeCode: bankNameCode } = bankOf(card.bankCardNumber)!
    keepCard(world, { ...card, id: world.newId('card-'), bankName, bankNameCode })
  }
}
