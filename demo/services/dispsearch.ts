/** The query service: registered pesticides, as the shop's own goods show them, and the pests of the crops. */
import { type Answer, type Call, formOrBodyOf, json } from '../http'
import { crops } from '../ledger/crops'
import { pestSummary, pests, pestsNamed } from '../ledger/pestLore'
import type { World } from '../ledger/world'

// biome-ignore lint/suspicious/noExplicitAny: bodies come as the client wrote them
const actions: Record<string, (world: World, body: any) => unknown> = {
  '/get_plants': (_, { plant_type }) =>
    crops.filter(crop => ['全部', crop.plantClass].includes(plant_type)).map(crop => ({ Level_4: crop.nameCn })),
  '/get_insectpests': (_, { crop }) => pests.filter(pest => pest.crop === crop).map(pestSummary),
  '/search_disease': (_, { keyword }) => pestsNamed(keyword).map(pestSummary),
  '/search_details': (_, { id }) => {
    const pest = pests.find(known => known.id === id)
    return (
      pest && {
        ...pestSummary(pest),
        Crop: pest.crop,
        PestDistinct: pest.pestDistinct,
        NameEng: null,
        Introduction: pest.introduction,
        DamageSymptoms: pest.damageSymptoms,
        HazardsStatus: pest.occurrenceRegularity,
        Control: pest.control,
        Purpose: null,
      }
    )
  },
  '/search_by_RegistrationNo': (world, { RegistrationNo }) => {
    const goods = world.goods.find(({ registerNumber }) => registerNumber === RegistrationNo)
    return (
      goods && {
        Id: goods.baseGoodsId,
        RegisterNumber: goods.registerNumber,
        RegisterName: goods.registerName,
        Enterprise: goods.manufacturerName,
        EnterpriseId: goods.manufacturerId,
        Category: goods.goodsCategoryName,
      }
    )
  },
}

export function answer(call: Call): Answer {
  const { world, path } = call
  const action = actions[path]
  if (!action) return json({ code: 0, msg: `演示查询服务还没有 ${path}`, data: null })
  const data = action(world, formOrBodyOf(call))
  return json(data ? { code: 1, msg: '', data } : { code: 0, msg: '未查询到相关信息', data: null })
}
