/** The subsidy programme's register of farmers, their crops, and the projects that they take part in. */
import { checkCharacter } from '../../src/subsidy/farmers/idCard'
import type { RegisteredFarmer } from '../../src/subsidy/records'
import { refuse } from '../refuse'
import { regionAt } from './regions'
import { type Awaited, dueSoon, isDue, type Project, plantOf, runningProjects } from './subsidyProgramme'
import type { Seed, World } from './world'

/**
 * Holds no status: `approvedFarmers` derives the approval from `dueAt`.
 */
export interface FarmerApplication extends Awaited {
  id: string
  farmerId: string
  projectId: string
}

declare module './world' {
  interface World {
    registeredFarmers: RegisteredFarmer[]
    farmerCrops: { id: string; farmerId: string; plantId: string; plantName: string; plantArea: number | null }[]
    farmerApplications: FarmerApplication[]
  }
}

/**
 * The place in this list sets the rest of a farmer: id, birth year, phone, town and second crop.
 * Reordering the names therefore reshuffles the seeded data.
 */
const names = '沈阿根 俞水娟 陆金法 姚美凤 章德财 胡月仙 施永康 郎桂香 莫建荣 丁彩琴 童志坤 盛小毛'.split(' ')

export const seed: Seed = {
  registeredFarmers: () =>
    names.map((name, place) => {
      // Seventeen digits, to which `checkCharacter` adds the eighteenth. The year grows with the
      // place, from 1960 to 1971, so no two farmers share a number.
      const digits = `330110${1960 + place}0412003`
      const idCard = digits + checkCharacter(digits)
      const person = {
        name,
        legalPersonName: name,
        idCard,
        codeNo: idCard,
        contactInformation: `${13600000001 + place}`,
      }
      // The remainder spreads the farmers over four region codes, 101 to 104, starting again at
      // the fifth farmer.
      return { id: `farmer-${place + 1}`, type: '1', ...person, ...regionAt(`86-330110${101 + (place % 4)}`) }
    }),
  // Reads `world.registeredFarmers`, so the farmers must be seeded first; the same holds for the
  // applications below. Every farmer grows rice, and by turns tea (farmer-1) or cabbage
  // (farmer-2).
  farmerCrops: world =>
    world.registeredFarmers.flatMap(({ id }, place) =>
      ['rice', place % 2 ? 'cabbage' : 'tea'].map(plantId => ({
        id: `${id}-${plantId}`,
        farmerId: id,
        ...plantOf(plantId),
        plantArea: plantId === 'rice' ? 40 + place : 6,
      })),
    ),
  farmerApplications: world =>
    world.registeredFarmers.flatMap(({ id }) =>
      runningProjects.map(project => ({ id: `${id}-${project.id}`, farmerId: id, projectId: project.id, dueAt: '' })),
    ),
}

export const farmerById = (world: World, id: string) =>
  world.registeredFarmers.find(known => known.id === id) ?? refuse('农户不存在')

/**
 * `codeNo` is the key that must be unique; `idCard` is not compared. New farmers go to the front
 * of the list.
 */
export function registerFarmer(world: World, told: Omit<RegisteredFarmer, 'id'>) {
  if (!told.codeNo || !told.countyCode) refuse('农户资料不完整')
  if (world.registeredFarmers.some(({ codeNo }) => codeNo === told.codeNo)) refuse('该农户已登记')
  world.registeredFarmers.unshift({ ...told, id: world.newId('farmer-') })
}

export const cropsOf = (world: World, farmerId: string) => world.farmerCrops.filter(crop => crop.farmerId === farmerId)

export function addCrop(world: World, farmerId: string, plantId: string, plantArea: number | null) {
  // Called only for its refusal when the farmer does not exist; the result is not needed.
  farmerById(world, farmerId)
  if (cropsOf(world, farmerId).some(crop => crop.plantId === plantId)) refuse('该农户已有此作物')
  // `plantOf` refuses an unknown plant before the push, so nothing half made is stored.
  world.farmerCrops.push({ id: world.newId('crop-'), farmerId, ...plantOf(plantId), plantArea })
}

export function applyFarmer(world: World, farmerId: string, project: Project) {
  // One matching crop is enough. A farmer with rice and cabbage may apply for project-rice, but
  // not for project-grain, which wants wheat or rape.
  if (!cropsOf(world, farmerId).some(({ plantId }) => project.plantIds.includes(plantId))) refuse('农户没有项目作物')
  // An application that still waits counts as well, so a farmer has at most one through here for
  // each project.
  if (world.farmerApplications.some(known => known.farmerId === farmerId && known.projectId === project.id))
    refuse('该农户已申请过此项目')
  world.farmerApplications.push({
    id: world.newId('application-'),
    farmerId,
    projectId: project.id,
    dueAt: dueSoon(world),
  })
}

/**
 * An application turns into an approval when the clock reaches its `dueAt`; nothing has to be
 * written for that.
 */
export const approvedFarmers = (world: World, projectId: string) =>
  world.farmerApplications.filter(application => application.projectId === projectId && isDue(world, application))

/**
 * A null or undefined farmer matches no application and is refused like an unapproved one.
 */
export function demandApproval(world: World, farmerId: string | null | undefined, projectId: string) {
  if (!approvedFarmers(world, projectId).some(known => known.farmerId === farmerId)) refuse('农户未通过该项目的审核')
}
