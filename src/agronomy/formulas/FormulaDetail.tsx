/*
 * Loads the formula that the address names, shows it in chapters and can turn it into a retail
 * sale. Loading also keeps the formula's goods lines in `saleKeys.myDocter`. The order button then
 * ends an earlier prescription sale, notes the formula's id in `myDocterId` and opens the sale's
 * page. The caller decides which server address is asked, which facts of origin and related
 * formulas are shown, and whether there is an order button at all.
 */
import { Button } from 'antd-mobile'
import type { ReactNode } from 'react'
import { getUrlParam, open, replace } from '../../core/navigation/address'
import { $record } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { packageText } from '../../goods/packageText'
import { saleKeys } from '../../sale/keys'
import { endPrescriptionSale } from '../../sale/leaving'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { Gallery } from '../../ui/pictures/Tile'
import { useAnswer } from '../../ui/useAnswer'
import { Chapter, type Fact, Facts } from '../Chapter'
import { FormulaTiles, type FormulaTilesProps } from './FormulaTiles'
import type { FormulaRecord } from './records'

interface Props {
  /** It belongs to smart diagnosis: it says so in its headings, and leads back to the solution. */
  isOfDiagnosis?: boolean
  /**
   * `?id=` is appended to it, so it must not carry a query of its own.
   */
  url: string
  /** "checked" refuses a formula with goods that the store lacks; "direct" leaves that to the picker. */
  order?: 'checked' | 'direct'
  /**
   * Fills the second chapter. Called while rendering, and only once the formula is there.
   */
  origin(formula: FormulaRecord): Fact[]
  related?(formula: FormulaRecord): FormulaTilesProps
  /** A further button at the foot. */
  button?: ReactNode
}

export const EMPTY = '空'

/** The formula whose id the address names, and the way from it to a retail sale. */
export function FormulaDetail({ isOfDiagnosis, url, order, origin, related, button }: Props) {
  const loaded = useAnswer(async () => {
    const id = encodeURIComponent(getUrlParam('id') ?? '')
    const formula = await $record<FormulaRecord>({ url: `${url}?id=${id}`, loading: true, lostMsg })
    // Kept on loading, before anyone orders. A formula without goods lines removes the key, since
    // the lines of one looked at earlier would otherwise stay in it.
    if (formula.formulaGoodsList) saleKeys.myDocter.set(formula.formulaGoodsList)
    else saleKeys.myDocter.remove()
    return formula
  })
  const formula = loaded.answer

  function makeOrder({ id, allowOrder, formulaGoodsList }: FormulaRecord) {
    // Only names for the refusal: if 三环唑 is the one line without `isCanSale`, the toast begins
    // with 【三环唑】. Whether to refuse hangs on `allowOrder`, not on this list.
    const gone = formulaGoodsList?.filter(line => !line.isCanSale).map(line => line.goodsName) ?? []
    if (order === 'checked' && !allowOrder) return toast(`【${gone.join('、')}】不存在，无法生成订单`)
    // One that was abandoned would fill the cart in the formula's place.
    endPrescriptionSale()
    saleKeys.myDocterId.set({ id, isPublic: false })
    open('xiaoshou_lingshou_xzhp', { isDoc: 'ok' })
  }

  // `button` sits in the foot, which exists only with `order`; without it neither button is shown.
  // The order button stays disabled until the formula has come.
  return (
    <Page
      title={isOfDiagnosis ? '智能诊单-配方详情' : '配方详情'}
      onBack={isOfDiagnosis ? () => replace('intelligenceDiagnosis_pest_detail') : undefined}
      foot={
        order && (
          <div className="page-buttons">
            {button}
            <Button color="primary" disabled={!formula} onClick={() => formula && makeOrder(formula)}>
              生成订单
            </Button>
          </div>
        )
      }
    >
      {!formula && <MissingRecord loading={loaded} />}
      {formula && (
        <div className="cards two-columns">
          <div className="cards">
            <Chapter title={isOfDiagnosis ? '智能诊单信息' : '配方信息'}>
              <Facts empty={EMPTY} facts={treatment(formula)} />
            </Chapter>
            <Chapter title={isOfDiagnosis ? '智能诊单-配方其它信息' : '其它信息'}>
              <Facts facts={origin(formula)} />
            </Chapter>
          </div>
          <div className="cards">
            <Chapter title="图片信息">
              <Gallery addresses={formula.formulaImageList?.map(picture => picture.imgUrl) ?? []} />
            </Chapter>
            {related && (
              <Chapter title="相关配方">
                <FormulaTiles {...related(formula)} />
              </Chapter>
            )}
          </div>
        </div>
      )}
    </Page>
  )
}

/**
 * Labels and values in the order of display. Goods lines count from 1 in the record's order, so a
 * first line of 三环唑 begins "1、三环唑" and ends with its quantity.
 */
const treatment = (formula: FormulaRecord): Fact[] => [
  ['配方名称', formula.formulaName],
  ['主要作物', formula.cropName],
  ['生长阶段', formula.growthPhaseName],
  ['针对病害', formula.pestName],
  [
    '用药组合及用量',
    formula.formulaGoodsList?.map((line, place) => (
      <div key={place}>
        {place + 1}、{line.goodsName}
        {packageText(line)}，数量{line.quantity}
      </div>
    )),
  ],
  ['配方介绍', formula.introduction],
  ['注意事项', formula.description],
]
