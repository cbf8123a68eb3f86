import { type Action, ok } from '../erp'

export const GetByUserId: Action = ({ world, user }) => ok(world.units.find(unit => unit.storeId === user.storeId))
