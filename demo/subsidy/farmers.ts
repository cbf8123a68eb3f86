/*
 * Serves the register of farmers: finding and adding them, their crops, and their applications to
 * projects. Records live in the world and are changed through the ledger's functions, while the
 * actions here filter, join and page them. A region is matched by how its code begins, so a
 * shorter code finds the farmers of all codes that start with it. Applications are chosen by
 * whether they are due, which is turned into 1 or 0 to be compared with the status asked for.
 */
import type { RegisteredFarmer } from '../../src/subsidy/records'
import { ok, only, page } from '../erp'
import { addCrop, applyFarmer, approvedFarmers, cropsOf, farmerById, registerFarmer } from '../ledger/subsidyFarmers'
import { isDue, projectById } from '../ledger/subsidyProgramme'
import { type Actions, holds, projectRow } from './actions'

/**
 * All three terms must match, but a term that was not sent matches any farmer. The keyword is
 * sought in the legal person's name alone.
 */
const isSought = (farmer: RegisteredFarmer, sought: Record<string, string | undefined>) =>
  holds(farmer.idCard, sought.idCard) &&
  holds(farmer.contactInformation, sought.contactInformation) &&
  holds(farmer.legalPersonName, sought.keyWord)

export const farmerActions: Actions = {
  'BaseFarmer/GetPageList': ({ world, body }) =>
    page(
      world.registeredFarmers.filter(farmer => farmer.regionId?.startsWith(body.regionId) && isSought(farmer, body)),
      body,
    ),

  'BaseFarmer/AspAdd'({ world, body }) {
    registerFarmer(world, body)
    return ok(true)
  },

  'BaseFarmer/GetProjectlist': ({ world, body }) =>
    page(
      world.farmerApplications
        .filter(known => known.farmerId === body.farmerId && Number(isDue(world, known)) === body.status)
        .map(({ projectId }) => projectRow(world, projectById(projectId))),
      body,
    ),

  'BaseFarmerCrops/AspGetPageList': ({ world, body }) => page(cropsOf(world, body.farmerId), body),

  'BaseFarmerCrops/Add'({ world, body }) {
    // An area sent as "12.5" is stored as the number 12.5; zero, nothing or text that is no number
    // becomes null.
    addCrop(world, body.farmerId, body.plantId, Number(body.plantArea) || null)
    return ok(true)
  },

  'BaseProjectFarmer/Add'({ world, body }) {
    applyFarmer(world, body.farmerId, projectById(body.projectId))
    return ok(true)
  },

  'Goods/GetFarmerList': ({ world, body }) =>
    page(
      approvedFarmers(world, body.projectId).flatMap(({ id, farmerId }) => {
        const farmer = farmerById(world, farmerId)
        const told = only(farmer, 'legalPersonName', 'codeNo', 'contactInformation', 'idCard')
        // The empty array drops a farmer who does not match, so flatMap joins and filters in one
        // pass.
        return isSought(farmer, body) ? [{ id, farmerId, ...told }] : []
      }),
      body,
    ),

  'Goods/GetFarmerCropsList': ({ world, body }) =>
    ok(cropsOf(world, body.farmerId).map(crop => only(crop, 'id', 'plantId', 'plantName'))),
}
