/** The searches of the register. A field that is empty narrows nothing. */
import type { InputSummary, NearbyEnterprise, PeripheryQuery, QueryHit } from '../../src/inputs/records'
import type { InputQuery } from '../../src/inputs/search/forms'
import { productsOf } from './register'
import type { World } from './world'

/**
 * An empty or missing wish becomes the empty string, which every text includes. The texts are
 * joined by line breaks so that a match cannot run from the end of one field into the start of the
 * next.
 */
const holds = (wanted: unknown, ...texts: unknown[]) => texts.join('\n').includes(String(wanted ?? '').trim())

/**
 * Narrows only when at least one value is ticked; an empty list or something that is no list lets
 * everything through.
 */
const isAmong = (chosen: unknown, value: unknown) =>
  Array.isArray(chosen) && chosen.length > 0 ? chosen.includes(value) : true

/**
 * Crop and pest are tested on the same use, so a product registered for rice against one pest and
 * wheat against another is not found for the wrong pair. Dates are compared as text, which works
 * because they are written year first; with no end date, 9999 sorts after them all.
 */
export const findPesticides = (world: World, asked: InputQuery): QueryHit<InputSummary>[] =>
  world.register.pesticide
    .filter(
      ({ Use, Ingredients, StartDate, ...own }) =>
        holds(asked.search, own.RegisterName, own.Enterprise, own.RegisterNumber) &&
        holds(asked.registration_number, own.RegisterNumber) &&
        holds(asked.company_name, own.Enterprise) &&
        holds(
          asked.active_ingredient,
          Ingredients?.map(part => `${part.ActiveContent}${part.ActiveIngredient}`),
        ) &&
        Use?.some(use => holds(asked.crop_or_site, use.Crop) && holds(asked.target_pest, use.Pests)) &&
        isAmong(asked.pesticide_category, own.Category) &&
        isAmong(asked.formulation, own.DosageForm) &&
        String(StartDate) >= String(asked.starttime ?? '') &&
        String(StartDate) <= String(asked.endtime || '9999'),
    )
    .map(own => ({
      _id: own.Id,
      _source: {
        pesticide_name: own.RegisterName,
        company_name: own.Enterprise,
        registration_number: own.RegisterNumber,
      },
    }))

/**
 * The choice in fertilizer_type is compared with ProductForm, such as 颗粒, while product_form is
 * searched for in the category, such as 水溶肥.
 */
export const findFertilizers = (world: World, asked: InputQuery): QueryHit<InputSummary>[] =>
  world.register.fertilizer
    .filter(
      own =>
        holds(asked.search, own.Name, own.Company, own.RegistrationNumber) &&
        holds(asked.registration_number, own.RegistrationNumber) &&
        holds(asked.enterprise_name, own.Company) &&
        holds(asked.suitable_range, own.Corp) &&
        isAmong(asked.fertilizer_type, own.ProductForm) &&
        holds(asked.product_form, own.category),
    )
    .map(own => ({
      _id: own.Id,
      _source: { Product_name: own.Name, enterprise_name: own.Company, registration_number: own.RegistrationNumber },
    }))

/**
 * The last condition has three outcomes. GM true drops seeds whose Isgene is '\0', false keeps
 * only those, and undefined equals neither side of the comparison, so all stay. Turning a missing
 * GM into false would therefore hide seeds.
 */
export const findSeeds = (world: World, asked: InputQuery): QueryHit<InputSummary>[] =>
  world.register.seed
    .filter(
      own =>
        holds(asked.search, own.VarietyName, own.BreedingUnit, own.RegistrationApprovalNo) &&
        holds(asked.VarietyName, own.VarietyName) &&
        holds(asked.ApprovalNumber, own.RegistrationApprovalNo) &&
        holds(asked.ApplicantOrganization, own.BreedingUnit) &&
        holds(asked.CropName, own.CropType) &&
        asked.GM !== (own.Isgene === '\0'),
    )
    .map(own => ({
      _id: own.Id,
      _source: {
        VarietyName: own.VarietyName,
        ApplicantOrganization: [own.BreedingUnit ?? ''],
        ApprovalNumber: own.RegistrationApprovalNo,
      },
    }))

/** The nearest first. */
export const findEnterprises = (world: World, asked: PeripheryQuery): QueryHit<NearbyEnterprise>[] =>
  world.register.enterprise
    .filter(own => holds(asked.EnterpriseName, own.EnterpriseName))
    .filter(own => asked.IsManufacturer === '' || asked.IsManufacturer === (own.IsManufacturer === 1))
    .sort((a, b) => a.distance - b.distance)
    .map(({ Id, EnterpriseName, EnterpriseType, Visits, distance }) => ({
      _id: Id,
      _source: { EnterpriseName, EnterpriseType, Visits, distance, Product: productsOf(world, Id).length },
    }))
