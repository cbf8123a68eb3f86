/** Files of a store's purchases or sales, built on request and kept in the object storage. */
import { AddDays, dateText, readTime } from '../../src/core/values/time'
import { refuse } from '../refuse'
import { doneDocuments } from './documents'
import { keepTable } from './files'
import { bookedGoods } from './goods'
import { HEAD } from './stores'
import { netOf } from './takings'
import { staffOf, type User } from './users'
import type { Past, Seed, World } from './world'

/**
 * Turns a store's done purchases or sales of a period into a table with one row for each document
 * line, stores it under a name made from a new id, and puts an entry that points to it at the
 * front of world.electronicLedgers. The stored text is a snapshot, so documents booked or
 * cancelled later do not change it.
 */
export interface ElectronicLedger {
  id: string
  storeId: string
  title: string
  type: 1 | 2
  createName: string
  createTimeStr: string
  /** Its name in the object storage. */
  file: string
}

declare module './world' {
  interface World {
    electronicLedgers: ElectronicLedger[]
  }
}

export const seed: Seed = { electronicLedgers: () => [] }

const kinds = {
  1: { kind: 'purchase', noun: '进货', partner: '供应商' },
  2: { kind: 'sale', noun: '销货', partner: '购买人' },
} as const

export function buildLedger(
  world: World,
  user: User,
  type: ElectronicLedger['type'],
  request: { startTime: string; endTime: string; filename: string },
) {
  const { kind, noun, partner } = kinds[type]
  const rows = doneDocuments(world, user.storeId, kind, request).flatMap(({ time, orderNo, partnerName, lines }) =>
    lines.map(line => {
      const { goodsName, registerNumber, specifications } = bookedGoods(world, line.goodsId)
      return [time, orderNo, partnerName, goodsName, registerNumber, specifications, line.count, netOf(line)]
    }),
  )
  // Refusing before an id is drawn or a file stored means that an empty period leaves nothing
  // behind.
  if (rows.length === 0) refuse(`该时间段没有${noun}记录`)
  const id = world.newId('ledger-')
  const file = `ledgers/${id}.csv`
  // The headings must keep the order of the cells gathered above, since the table ties them
  // together by position alone.
  keepTable(world, file, [['时间', '单据号', partner, '商品名称', '登记证号', '规格', '数量', '金额'], ...rows])
  world.electronicLedgers.unshift({
    id,
    storeId: user.storeId,
    title: request.filename,
    type,
    createName: user.userName,
    createTimeStr: world.now(),
    file,
  })
}

/** The owner files both every thirty days. */
export const past: Past = (world, { daysAgo, at }) => {
  // The two filings meet without gap or overlap: the one 31 days ago covers days 60 to 31, the one
  // yesterday days 30 to 1.
  if (daysAgo !== 1 && daysAgo !== 31) return
  for (const type of [1, 2] as const) {
    at(18, () => {
      const today = readTime(world.now())!
      // Both ends count as whole days, so going back 29 gives thirty: from the 30th of a month to
      // its 1st.
      const [startTime, endTime] = [dateText(AddDays(today, -29)), dateText(today)]
      const filename = `${startTime}至${endTime}${kinds[type].noun}电子台账`
      buildLedger(world, staffOf(world, HEAD)[0], type, { startTime, endTime, filename })
    })
  }
}
