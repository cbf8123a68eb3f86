/** The query service: the register of inputs and their enterprises, and the pests of the crops. */
import { distinct } from '../../src/core/records'
import { type Answer, bodyOf, type Call, formOrBodyOf, json } from '../http'
import { crops } from '../ledger/crops'
import { pestSummary, pests, pestsNamed } from '../ledger/pestLore'
import { addSalesperson, productsOf, visit } from '../ledger/register'
import { findEnterprises, findFertilizers, findPesticides, findSeeds } from '../ledger/registerSearch'
import type { World } from '../ledger/world'

// biome-ignore lint/suspicious/noExplicitAny: bodies come as the client wrote them
const actions: Record<string, (world: World, body: any) => unknown> = {
  '/get_plants': (_, { plant_type }) =>
    crops.filter(crop => ['全部', crop.plantClass].includes(plant_type)).map(crop => ({ Level_4: crop.nameCn })),
  '/get_insectpests': (_, { crop }) => pests.filter(pest => pest.crop === crop).map(pestSummary),
  '/search_disease': (_, { keyword }) => pestsNamed(keyword).map(pestSummary),
  '/search_details': (world, { id, type }) => (type === 'insectpest' ? pestDetail(id) : visit(world, type, id)),

  '/get_PesticideCategory': world => distinct(world.register.pesticide.map(({ Category }) => Category)),
  '/get_DosageForm': world => distinct(world.register.pesticide.map(({ DosageForm }) => DosageForm)),
  '/get_FertilizerForm': world => distinct(world.register.fertilizer.map(({ category }) => category)),
  '/search_by_RegistrationNo': (world, { RegistrationNo }) =>
    world.register.pesticide.find(({ RegisterNumber }) => RegisterNumber === RegistrationNo),
  '/get_by_enternameId': (world, { enterpriseId }) => productsOf(world, enterpriseId),
  '/search_enterprise_salesperson': (world, { enterpriseid }) =>
    world.salespeople.filter(({ enterpriseId }) => enterpriseId === enterpriseid),
  '/insert_enterprise_salesperson': addSalesperson,
}

/** These answer page by page. */
const searches: Record<string, (world: World, body: never) => unknown[]> = {
  '/search_pesticide': findPesticides,
  '/search_fertilizer': findFertilizers,
  '/search_seed': findSeeds,
  '/search_by_geo': findEnterprises,
}

/**
 * An unknown id gives undefined, which `answer` reports as nothing found. The summary is spread
 * first, so a field named below wins over one of the same name in it. `occurrenceRegularity` goes
 * out as `HazardsStatus`.
 */
function pestDetail(id: string) {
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
}

/**
 * Looks for the path among the paged searches first, then among the plain actions. Both get the
 * world and the body, but only a search has its result cut into pages and its hits counted.
 */
export function answer(call: Call): Answer {
  const { world, path } = call
  if (searches[path]) {
    // Each search declares its own body type, so `never` is what fits them all; nothing checks the
    // fields at run time.
    const body = bodyOf(call)
    const hits = searches[path](world, body as never)
    // Pages count from 1: page 2 of size 20 ends at 40 and takes the hits at indexes 20 to 39. A
    // page past the end is an empty list, still with code 1, and `hits` keeps the full number,
    // from which a client can tell how many pages there are.
    const end = body.page * body.page_size
    return json({ code: 1, msg: '', data: hits.slice(end - body.page_size, end), hits: hits.length })
  }
  const action = actions[path]
  // The message names the path, so a call that has no action yet shows itself to whoever made it.
  if (!action) return json({ code: 0, msg: `演示查询服务还没有 ${path}`, data: null })
  const data = action(world, formOrBodyOf(call))
  // An empty list is truthy and so counts as success: a crop without pests gives code 1 and `[]`.
  // Code 0 is for a lookup that yields nothing, such as a registration number that no pesticide
  // has.
  return json(data ? { code: 1, msg: '', data } : { code: 0, msg: '未查询到相关信息', data: null })
}
