/** The mall's goods against a pest. */
import { type Answer, bodyOf, type Call, json } from '../http'
import { pestSummary, pests, remediesOf } from '../ledger/pestLore'

export function answer(call: Call): Answer {
  if (call.path !== '/api/plantDiseases/insectPests/goods') return { status: 404 }
  const asked = bodyOf(call)
  const pest = pests.find(known => known.crop === asked.crop && pestSummary(known).Pest === asked.pest)
  const data = remediesOf(call.world, pest).map(({ id, goodsName, minImgUrl, retailPrice }) => ({
    id,
    goodsName,
    showGoodsImages: minImgUrl || null,
    showSalePrice: retailPrice?.toFixed(2),
  }))
  return json({ code: 1, msg: '', data })
}
