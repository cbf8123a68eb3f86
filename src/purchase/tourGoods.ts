import type { CatalogueLevel } from './records'

/** What is bought in the beginner's tour; it exists on no server. */
export const tourGoods: CatalogueLevel = {
  id: 'tour',
  baseGoodsId: 'tour',
  goodName: 'test_product',
  specifications: '20.00克/瓶',
  packageLevel: 1,
  packageUnit: '瓶',
  goodsQuantity: 100,
  costPrice: 30,
}
