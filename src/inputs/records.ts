/** The records of the query service, in its own spelling, and the ERP server's trade notices. */
import type { RegionPath } from '../core/regions/regionFields'

type Texts<Name extends string> = Partial<Record<Name, string | null>>

export type InputKind = 'pesticide' | 'fertilizer' | 'seed'

/** A row of a search. */
export interface QueryHit<Source> {
  _id: string
  _source?: Source | null
}

/** What the hits of the three kinds say; each has three of these. */
export interface InputSummary
  extends Texts<
    | 'pesticide_name'
    | 'company_name'
    | 'registration_number'
    | 'Product_name'
    | 'enterprise_name'
    | 'VarietyName'
    | 'ApprovalNumber'
  > {
  ApplicantOrganization?: string[] | null
}

interface Registered {
  Id?: string | null
  Visits?: number | null
  /** The holder's telephone: one text here, a list in an enterprise. */
  Contact?: string | null
}

type PesticideUse = Texts<'Crop' | 'Pests' | 'Dosage' | 'ApplicationMethod'>

type LabelTexts = Texts<
  | 'UsingTechnology'
  | 'Performance'
  | 'Attention'
  | 'PoisoningAid'
  | 'StorageTransportation'
  | 'QAP'
  | 'ApprovalDate'
  | 'ReapprovalDate'
>

export interface PesticideRegistration
  extends Registered,
    LabelTexts,
    Texts<'RegisterNumber' | 'RegisterName' | 'Category' | 'Enterprise' | 'EnterpriseId'>,
    Texts<'StartDate' | 'EndDate' | 'Toxicity' | 'DosageForm' | 'TotalContent' | 'Remark'> {
  Ingredients?: Texts<'ActiveIngredient' | 'ActiveContent'>[] | null
  Use?: PesticideUse[] | null
}

export interface FertilizerFiling
  extends Registered,
    Texts<'RegistrationNumber' | 'Name' | 'Company' | 'CompanyId' | 'ProductForm' | 'TechnicalTarget'> {
  /** The day of the filing. */
  EndData?: string | null
  /** The crops that it suits. */
  Corp?: string | null
}

export interface SeedApproval
  extends Registered,
    Texts<'RegistrationApprovalNo' | 'CropType' | 'VarietyName' | 'BreedingUnit' | 'EnterpriseId' | 'Year'>,
    Texts<'Source' | 'Features' | 'Output' | 'RelevantArea' | 'Experimental'> {
  /** One character, whose code is 0 unless the variety is genetically modified. */
  Isgene?: string | null
}

export interface EnterpriseRecord
  extends Texts<'EnterpriseName' | 'License' | 'Address' | 'Scope' | 'StartDate' | 'ExpiryDate'> {
  EnterpriseType?: string[] | null
  Visits?: number | null
  Contact?: (string | null)[] | null
  /** 1 for a producer; all others trade. */
  IsManufacturer?: number | null
}

export interface NearbyEnterprise extends Pick<EnterpriseRecord, 'EnterpriseName' | 'EnterpriseType' | 'Visits'> {
  /** How many registrations it holds. */
  Product?: number | null
  /** Kilometres. */
  distance?: number | null
}

export interface PeripheryQuery {
  /** Always empty: the service knows where the store is. */
  geo: string
  /** Empty for all. */
  IsManufacturer: '' | boolean
  EnterpriseName: string
}

/** Number and name each come under one of two fields. */
export type EnterpriseProduct = Texts<
  'Id' | 'RegistrationNumber' | 'RegistrationNo' | 'Name' | 'PesticideName' | 'ProductType'
>

export type SalespersonRecord = Texts<
  'Id' | 'SalespersonName' | 'SalespersonJobTitle' | 'ResponsibleRegion' | 'PhoneNum' | 'SalespersonImage'
>

export type SalespersonInsertRequest = Record<
  'enterpriseid' | 'phonenum' | 'salespersonname' | 'salespersonimage' | 'salesperjobtitle' | 'responsibleregion',
  string
>

/** A store's demand or offer. */
export interface BusinessDemandRecord
  extends Texts<'id' | 'title' | 'content' | 'regionName' | 'createTime' | 'createUserId' | 'storeId'>,
    Texts<'contactUser' | 'contactPhone'> {
  /** 2 is a supply, all else a demand. */
  businessType?: number | null
  /** 0 under review, 1 published, 2 refused; 9, 91 and 92 closed. */
  dataStatus?: number | null
  regionId?: RegionPath | null
  /** Pictures and videos, in any form that `notices/media.ts` reads. */
  images?: unknown
  /** Why the reviewer refused it. */
  approvalContent?: string | null
  viewCount?: number | null
  contactCount?: number | null
}
