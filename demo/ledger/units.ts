/** The units with which users take part in the recycling and the farm-film programme. None has one before its form was saved. */
import type { RecyclingPointRecord } from '../../src/account/records'
import { refuse } from '../refuse'
import { regionAt } from './regions'
import { CENTRAL } from './stores'
import type { User } from './users'
import type { Seed, World } from './world'

export interface Unit extends RecyclingPointRecord {
  id: string
  userId: string
  storeId: string
  name: string
  subTag: number
}

declare module './world' {
  interface World {
    units: Unit[]
  }
}

export const [PRIMARY_POINT, CENTRAL_POINT] = [1, 2]

export const seed: Seed = {
  // Nobody can make himself a central point.
  units: () => [
    {
      id: 'unit-central',
      userId: 'user-central',
      storeId: CENTRAL,
      name: '瓶窑包装物集中点',
      legalPersonName: '马建平',
      contactInformation: '13800000008',
      ...regionAt('86-330110102'),
      address: '瓶窑镇环城北路6号',
      longitude: '119.96',
      latitude: '30.39',
      type: 3,
      subTag: CENTRAL_POINT,
    },
  ],
}

export const findUnit = (world: World, user: User) => world.units.find(unit => unit.userId === user.id)

export const unitOf = (world: World, user: User) => findUnit(world, user) ?? refuse('请先填写回收点信息')

export const unitById = (world: World, id: string | null) =>
  world.units.find(unit => unit.id === id) ?? refuse('回收点不存在')

/** Writes the user's unit, whatever id the record has. */
export function keepUnit(world: World, user: User, record: RecyclingPointRecord): Unit {
  const { id = world.newId('unit-'), subTag = PRIMARY_POINT } = findUnit(world, user) ?? {}
  const name = record.name || refuse('单位名称不能为空')
  const unit = { ...record, id, name, subTag, userId: user.id, storeId: user.storeId }
  world.units = [...world.units.filter(other => other.id !== id), unit]
  return unit
}

/** What stands before the comma in a unit's QR code. */
export const unitCode = (unit: Unit) => `HSD${unit.id}`
