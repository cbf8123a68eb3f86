/** What the detail shows of each kind of registration. */
import { yesNo } from '../../core/values/words'
import type { FertilizerFiling, InputKind, PesticideRegistration, SeedApproval } from '../records'

/**
 * Has the fields of all three kinds, so that one table can serve them. A real record is of one
 * kind, and the fields of the others are simply undefined.
 */
export type Registration = PesticideRegistration & FertilizerFiling & SeedApproval

type Text = string | null | undefined

/**
 * Hides that the kinds name the same thing differently: the name is `RegisterName`, `Name` or
 * `VarietyName`.
 */
interface Kind {
  /** Ends the names of its usage events. */
  eventNumber: number
  nameOf(record: Registration): Text
  /**
   * May be null or missing, while `getEnterprise` takes a string and asks nothing for an empty
   * one.
   */
  holderIdOf(record: Registration): Text
  /** The label of the fact that names the holder. */
  holder: string
  /**
   * Rows in the order of display, with missing values left in. One label has to equal `holder` to
   * the letter, or the holder's row cannot be found by it.
   */
  facts(record: Registration): [label: string, value: Text][]
}

export const kinds: Record<InputKind, Kind> = {
  pesticide: {
    eventNumber: 1,
    nameOf: record => record.RegisterName,
    holderIdOf: record => record.EnterpriseId,
    holder: '登记证持有人',
    facts: record => [
      ['登记证号', record.RegisterNumber],
      ['农药类别', record.Category],
      ['农药名称', record.RegisterName],
      ['登记证持有人', record.Enterprise],
      ['首批日期', record.StartDate],
      ['有效日期', record.EndDate],
      ['毒性', record.Toxicity],
      ['剂型', record.DosageForm],
      ['总含量', record.TotalContent],
      ['备注', record.Remark],
    ],
  },
  fertilizer: {
    eventNumber: 2,
    nameOf: record => record.Name,
    holderIdOf: record => record.CompanyId,
    holder: '企业名称',
    facts: record => [
      ['备案号', record.RegistrationNumber],
      ['备案时间', record.EndData],
      ['通用名称', record.Name],
      ['企业名称', record.Company],
      ['适宜作物', record.Corp],
      ['产品形态', record.ProductForm],
      ['技术指标', record.TechnicalTarget],
    ],
  },
  seed: {
    eventNumber: 3,
    nameOf: record => record.VarietyName,
    holderIdOf: record => record.EnterpriseId,
    holder: '申请单位',
    facts: record => [
      ['审定编号', record.RegistrationApprovalNo],
      ['作物种类', record.CropType],
      ['品种名称', record.VarietyName],
      ['申请单位', record.BreedingUnit],
      ['审定年份', record.Year],
      ['品种来源', record.Source],
      ['转基因', yesNo(record.Isgene?.charCodeAt(0))],
      ['特征特性', record.Features],
      ['产量表现', record.Output],
      ['适宜区域', record.RelevantArea],
      ['实验情况', record.Experimental],
    ],
  },
}
