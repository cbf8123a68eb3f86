import { create } from '../../core/servers/book'

/** Sent again after a lost answer, he would have two accounts. */
export const addSupplier = <Body extends { supplierName: string }>(data: Body, finish: () => void) =>
  create({
    name: `供应商“${data.supplierName}”`,
    url: '/api/Supplier/Add',
    data,
    about: data.supplierName.trim(),
    finish,
  })
