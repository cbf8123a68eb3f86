/** The mall's goods against a pest, and those of a registered pesticide's kind. */
import type { GoodsRecord } from '../../src/goods/records'
import { type Answer, bodyOf, type Call, json } from '../http'
import { everydayGoods } from '../ledger/goods'
import { pestSummary, pests, remediesOf } from '../ledger/pestLore'
import type { World } from '../ledger/world'

/**
 * Answers which goods to recommend, either against a known pest of a crop or of the same category
 * as a registered pesticide. The table maps a request path to a function that picks whole goods
 * records, and answer cuts these down to the fields it sends.
 */
const offers: Record<string, (world: World, asked: Record<string, string>) => GoodsRecord[]> = {
  '/api/plantDiseases/insectPests/goods': (world, asked) =>
    remediesOf(
      world,
      pests.find(known => known.crop === asked.crop && pestSummary(known).Pest === asked.pest),
    ),
  '/api/plantDiseases/agricultural/goods': (world, { PD }) => {
    // A number that is not registered leaves the category undefined, so no goods with a category
    // name can match.
    const pesticide = world.register.pesticide.find(({ RegisterNumber }) => RegisterNumber === PD)
    return everydayGoods(world).filter(goods => goods.goodsCategoryName === pesticide?.Category)
  },
}

export function answer(call: Call): Answer {
  if (!offers[call.path]) return { status: 404 }
  // The price goes out as text with two decimals, 12.5 as "12.50", and stays undefined where there
  // is none.
  const data = offers[call.path](call.world, bodyOf(call)).map(({ id, goodsName, minImgUrl, retailPrice }) => ({
    id,
    goodsName,
    showGoodsImages: minImgUrl || null,
    showSalePrice: retailPrice?.toFixed(2),
  }))
  return json({ code: 1, msg: '', data })
}
