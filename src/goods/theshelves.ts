import { $http } from '../core/server'
import { lostMsg } from '../core/tell'

/** Puts one package level of a goods on the shelf, or takes it off. */
export const theshelves = (id: string, shelves: boolean) =>
  $http({ url: '/Api/Goods/GoodsShelves', data: { id, shelves }, loading: 'covered', lostMsg })
