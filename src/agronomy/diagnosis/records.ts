import type { Figures, Texts } from '../../core/records'
import type { FormAnswer } from '../../core/servers/server'

/** The class without an id stands for all crops. */
export type PlantClass = Texts<'id' | 'code' | 'nameCn'> & Figures<'plantCount'>

export type Plant = Texts<'nameCn' | 'imageUrl'>

export interface PestsOfPlant {
  pestCount?: Figures<'totalDiseaseCount' | 'totalPestCount' | 'totalWeedCount'> | null
  /** `pest` is shown, `pestDistinct` names it to the server. */
  listPestImg?: Texts<'pest' | 'pestDistinct' | 'imageUrl'>[] | null
}

export interface Solution
  extends Texts<'crop' | 'pest' | 'introduction' | 'damageSymptoms' | 'occurrenceRegularity' | 'control'> {
  imgList?: string[] | null
}

export type RecommendedProduct = { registGoods?: Texts<'registerName'> | null }

export type Soil = { id: string } & Texts<'name' | 'localArea'>

/** A crop whose pests can be recognised; the server is told its English name. */
export type RecognizableCrop = Texts<'cropEnName' | 'cropCnName' | 'cropImage'>

export type Candidate = { Id: string | number } & Texts<'Crop' | 'PestDistinct' | 'DefaultImg'> &
  Texts<'Introduction' | 'DamageSymptoms' | 'Control'>

/** `Code` 2: nothing was recognised. */
export type Recognition = FormAnswer<Candidate[]>

/** A pest of the query service. Its `DefaultImg` is the name of a stored object. */
export type PestSummary = Texts<'Id' | 'Pest' | 'Type' | 'DefaultImg'>

export type PestDetail = PestSummary &
  Texts<
    'Crop' | 'PestDistinct' | 'NameEng' | 'Introduction' | 'DamageSymptoms' | 'HazardsStatus' | 'Control' | 'Purpose'
  >

/** A goods of the mall that is recommended against a pest. */
export type MallGoods = { id: string } & Texts<'goodsName' | 'showGoodsImages' | 'showSalePrice'>
