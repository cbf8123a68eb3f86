import { create } from '../../core/servers/book'
import { prescriptionMatter } from '../../sale/prescription/prescription'

export const addPrescription = (data: Parameters<typeof prescriptionMatter>[0], finish: () => void) =>
  create({ ...prescriptionMatter(data), data, finish })
