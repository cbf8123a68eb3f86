import { type Action, ok } from '../erp'

export const GetAllSupplierNameWithBalanceList: Action = ({ world, user }) =>
  ok(
    world.suppliers
      .filter(supplier => supplier.storeId === user.storeId)
      .map(({ id, name, phone, accountAmount }) => ({
        id,
        supplierName: name,
        contactName: name,
        phone,
        accountAmount,
      })),
  )
