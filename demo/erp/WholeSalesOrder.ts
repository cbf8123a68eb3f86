import { addSale } from './answers/sale'

export const Add = addSale('wholesale')
