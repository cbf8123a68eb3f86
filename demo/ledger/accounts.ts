/** The accounts of members and suppliers. A balance moves only here, so its entries always lead up to it. */
import { yuan } from './amounts'
import type { Member } from './members'
import { HEAD } from './stores'
import type { Supplier } from './suppliers'
import { staffOf, type User } from './users'
import type { Past, Seed, World } from './world'

export type Holder = Member | Supplier

export interface AccountEntry {
  id: string
  orderNo: string
  storeId: string
  holderId: string
  time: string
  clerkName: string
  /** The last four are made by hand, and money changes hands for them; the others follow a document. */
  kind: 'deduction' | 'debt' | 'return' | 'cancellation' | 'prepayment' | 'repayment' | 'refund' | 'freight'
  /** What it added to the balance. */
  amount: number
  /** The document that it follows. */
  sourceId?: string
  /** Of an entry that is made by hand. */
  payType?: string
  remark?: string
}

declare module './world' {
  interface World {
    accountEntries: AccountEntry[]
  }
}

export const seed: Seed = { accountEntries: () => [] }

type EntryDraft = Pick<AccountEntry, 'kind' | 'amount'> &
  Partial<Pick<AccountEntry, 'id' | 'time' | 'sourceId' | 'payType' | 'remark'>>

export function bookEntry(world: World, user: Pick<User, 'userName'>, holder: Holder, draft: EntryDraft): AccountEntry {
  holder.accountAmount = yuan(holder.accountAmount + draft.amount)
  const time = draft.time ?? world.now()
  const entry: AccountEntry = {
    ...draft,
    id: draft.id ?? world.newId('entry-'),
    orderNo: `ZK${time.slice(0, 10).replace(/-/g, '')}${String(world.accountEntries.length + 1).padStart(4, '0')}`,
    time,
    storeId: holder.storeId,
    holderId: holder.id,
    clerkName: user.userName,
  }
  world.accountEntries.push(entry)
  return entry
}

/** Debts are paid off after a while, and now and then somebody pays ahead. */
export const past: Past = (world, { dice, at }) => {
  const pay = (holder: Holder, kind: AccountEntry['kind'], amount: number) =>
    bookEntry(world, staffOf(world, holder.storeId)[0], holder, { kind, amount, payType: '现金' })
  // Between the stores of the market money moves with their orders alone; the head also buys over the counter.
  const holders = () => [
    ...world.members.filter(member => member.memberGrade !== '0' && !member.boundStore),
    ...world.suppliers.filter(supplier => !supplier.boundStore || supplier.storeId === HEAD),
  ]
  if (dice.chance(0.4)) {
    at(dice.hour(), () => {
      const debtor = dice.one(holders().filter(holder => holder.accountAmount < 0))
      pay(debtor, 'repayment', dice.chance(0.7) ? -debtor.accountAmount : Math.ceil(-debtor.accountAmount / 2))
    })
  }
  if (dice.chance(0.2)) {
    at(dice.hour(), () =>
      pay(dice.one(holders().filter(holder => holder.accountAmount >= 0)), 'prepayment', dice.between(2, 10) * 100),
    )
  }
}
