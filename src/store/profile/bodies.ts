/** What each of the three forms sends. */
import type { StoreImage } from '../../account/records'
import { registeredNumber } from '../../core/input/patterns'
import { positionOf } from '../../core/regions/geocoder'
import { regionOf } from '../../core/regions/regionFields'
import { pictureName } from '../../core/servers/pictureNames'
import { neverSaid, pictureGroups, regionCodes, type StoreForm } from './form'
import { REGIONAL_LICENCE_NAME } from './licenceName'

/**
 * An empty text has to be caught first, since `Number('')` is 0 and a field left empty would be
 * sent as a real zero. So `''` gives null, `'0'` gives 0 and `'12.5'` gives 12.5. Other text gives
 * NaN, which the checks have to refuse beforehand.
 */
const numberOf = (typed: string) => (typed.trim() === '' ? null : Number(typed))

/** The server takes null for no pictures. */
export const picturesBody = (pictures: StoreImage[]) => (pictures.length > 0 ? pictures : null)

/**
 * The part that the three bodies share. Each of them spreads it and then sets its own values, so
 * whatever is to differ must stand after the spread.
 */
const profileBody = (form: StoreForm) => ({
  name: form.name.trim(),
  ...positionOf(form),
  address: form.address,
  storeSaleType: form.storeSaleType,
  ...regionOf(form),
  regionId: regionCodes(form).join('/'),
  legalPersonName: form.legalPersonName,
  contactInformation: form.contactInformation,
  enterpriseCreditCode: registeredNumber(form.enterpriseCreditCode),
  pbLicenseExpirationDate: form.pbLicenseExpirationDate || null,
  faxNumber: form.faxNumber,
  superiorEnterprise: form.superiorEnterprise,
  employeesNumber: numberOf(form.employeesNumber),
  qualityController: form.qualityController,
  registerMoney: numberOf(form.registerMoney),
  businessScope: form.businessScope,
  stockArea: numberOf(form.stockArea),
  businessArea: numberOf(form.businessArea),
  businessLicenseCode: form.businessLicenseCode,
  businessLicenseName: form.businessLicenseName,
  postalCode: numberOf(form.postalCode),
  email: form.email,
  legalPersonEmail: form.legalPersonEmail,
  legalPersonIDNumber: registeredNumber(form.legalPersonIDNumber),
  remark: form.remark,
  requestStoreImageList: picturesBody(form.pictures),
  licensingLevel: form.licensingLevel,
  businessPlatform: form.businessPlatform,
  // Who does not say, gets the narrower scope.
  isLimited: form.isLimited ?? true,
})

/** The platforms of a store that did not say that it trades on the internet, and that nobody has touched here. */
const keepsPlatform = (form: StoreForm) =>
  neverSaid(form) || (!form.loaded.isIntelnet && form.businessPlatform === form.loaded.businessPlatform)

/**
 * Platforms are sent if the store says it trades on the internet, or if `keepsPlatform` holds. A
 * loaded 网店 with an unanswered question thus survives a save untouched, while a store that said
 * yes and now says no sends an empty text. The chain type is left out entirely unless the chain is
 * managed here and the store belongs to one.
 */
export function editBody(form: StoreForm, hasChain: boolean) {
  const { id, isChainEnterprise, chainEnterpriseType = null } = form.loaded
  return {
    id,
    ...profileBody(form),
    businessPlatform: form.isIntelnet || keepsPlatform(form) ? form.businessPlatform : '',
    isDelete: true,
    isChainEnterprise: isChainEnterprise ?? false,
    ...(hasChain && isChainEnterprise ? { chainEnterpriseType } : {}),
    isAgriculturalInfo: false,
    recommenderId: null,
    isIntelnet: form.isIntelnet ?? false,
  }
}

/**
 * The id comes from the caller, not from the loaded record. Level and platforms may still hold
 * text after their fields stopped applying, so they are emptied here by the answers that govern
 * them.
 */
export const fillInBody = (form: StoreForm, id: string, createId?: string) => ({
  id,
  ...profileBody(form),
  licensingLevel: form.hasBaseStore ? form.licensingLevel : '',
  businessPlatform: form.isIntelnet ? form.businessPlatform : '',
  description: '',
  createId,
  deleteId: '',
  storeType: 1,
  isAgriculturalInfo: false,
})

/** A registration that was found goes back with all else that the server told of it. */
export function registrationBody(form: StoreForm, newId: string) {
  // The order of the spreads matters: the defaults give way to what the server told, that gives
  // way to the form, and the values set last win over all. `postalCode` is set again as text,
  // because the shared part makes the number 10000 of `'010000'`.
  const { loaded } = form
  // Tells pictures the server already holds from new ones: the former keep their address, the
  // latter are sent by name. Without a loaded list every picture counts as new. The pictures go
  // out in the order of `pictureGroups`, and one whose type is in none of the groups is left out.
  const isKnown = (address: string) => loaded.requestStoreImageList?.some(({ imageUrl }) => imageUrl === address)
  return {
    reviewStatus: '',
    isChainEnterprise: false,
    ...loaded,
    ...profileBody(form),
    id: loaded.id ?? newId,
    businessLicenseName: REGIONAL_LICENCE_NAME,
    clinicNumber: form.clinicNumber,
    postalCode: form.postalCode,
    requestStoreImageList: pictureGroups
      .flatMap(group => form.pictures.filter(({ imageType }) => imageType === group.imageType))
      // The register takes a new picture by its name below "erp/".
      .map(({ imageUrl, imageType }) => ({
        imageUrl: isKnown(imageUrl) ? imageUrl : pictureName(imageUrl),
        imageType,
      })),
  }
}
