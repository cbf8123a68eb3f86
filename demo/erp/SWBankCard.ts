/*
 * Keeps the bank cards of stores and of farmers in one list, world.bankCards. A store's card
 * carries a storeId and a farmer's a farmerPhone, and keepCard stores both kinds. The store's
 * actions find a card through cardOf with the user's storeId.
 */
import type { BankCardRecord } from '../../src/recycling/records'
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { bankOf, cardOf, cardsOf, keepCard } from '../ledger/bankCards'
import { refuse } from '../refuse'

/** Whether the store's bank card must be corrected before it can be paid. */
export const IsANewBankCode: Action = () => ok(false)

/**
 * Works in both directions: it limits what is answered and what is taken from a request, so a
 * request cannot set storeId or farmerPhone.
 */
const fieldsOf = (card: BankCardRecord) =>
  only(card, 'id', 'bankCardNumber', 'cardName', 'bankName', 'bankNameCode', 'remark', 'isDefault')

/** The card that the address names. */
const named = ({ world, user, query }: ErpCall) => cardOf(world, user.storeId, query.get('id'))

export const GetList: Action = ({ world, user, body }) => page(cardsOf(world, user.storeId).map(fieldsOf), body)
export const GetDetail: Action = call => ok(fieldsOf(named(call)))

export const Add: Action<BankCardRecord> = ({ world, user, body }) => {
  // The new id follows the spread and replaces whatever id was sent.
  keepCard(world, { ...fieldsOf(body), id: world.newId('card-'), storeId: user.storeId })
  return ok()
}

export const Update: Action<BankCardRecord> = ({ world, user, body }) => {
  // The id and the owner come from the stored card, so an edit can change neither.
  const { id, storeId } = cardOf(world, user.storeId, body.id)
  keepCard(world, { ...fieldsOf(body), id, storeId })
  return ok()
}

export const SetIsDefault: Action = call => {
  keepCard(call.world, { ...named(call), isDefault: true })
  return ok()
}

export const Delete: Action = call => {
  // The filter compares by identity, so it needs the stored card itself and not a copy.
  const card = named(call)
  call.world.bankCards = call.world.bankCards.filter(other => other !== card)
  return ok()
}

export const AddBankByFarmer: Action<{ phone: string; item: BankCardRecord }> = ({ world, body }) => {
  // An empty phone is refused like a missing one, as the card would have no owner to be found by.
  const farmerPhone = body.phone || refuse('缺少农户电话')
  keepCard(world, { ...fieldsOf(body.item), id: world.newId('card-'), farmerPhone })
  return ok()
}

/**
 * Tells only whether the farmer has a card, without giving away any of its fields.
 */
export const FarmerSearchBankByPhone: Action = ({ world, query }) =>
  ok(world.bankCards.some(card => card.farmerPhone === query.get('phone')))

export const GetBankTypeByCardNo: Action = ({ query }) => {
  const bank = bankOf(query.get('bankNumber') ?? '')
  return ok(bank && only(bank, 'bankTypeName', 'bankTypeCode'))
}

/** Every photo shows the same card, with its number as it is printed. */
export const GetBankInfoByCardUrl: Action = ({ body }) => {
  const card_num = '6217 0000 1111 2222 333'
  const bank = bankOf(card_num)!
  return ok(body.cardUrl ? { card_num, bank_name: bank.bankTypeName, card_type: bank.bankTypeCode } : null)
}
