import { type Action, ok } from '../erp'

export const GetAllSupplierNameWithBalanceList: Action = ({ world, user }) =>
  ok(
    world.suppliers
      .filter(supplier => supplier.storeId === user.storeId)
      .map(({ id, name, phone }) => ({ id, supplierName: name, contactName: name, phone, accountAmount: 0 })),
  )
