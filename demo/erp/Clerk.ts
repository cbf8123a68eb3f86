import { type Action, ok } from '../erp'

export const GetSalesmanList: Action = ({ world, user }) =>
  ok(
    world.users
      .filter(clerk => clerk.storeId === user.storeId)
      .map(({ id, userName, phone }) => ({ id, userName, phone })),
  )
