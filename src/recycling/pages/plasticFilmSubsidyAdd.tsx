/*
 * Records film handed out to a farmer. `OrderFormPage` is the frame; this page adds the claimant's
 * fields and, through `Amounts`, the figures of a goods line. The claimant is kept in a draft. The
 * choice of regions depends on the unit in `plasticFilmSubsidyStore`, which is fetched here if it
 * is not there yet.
 */
import { registeredNumber } from '../../core/input/patterns'
import { openOrReturn } from '../../core/navigation/address'
import { $list } from '../../core/servers/server'
import { loading, lostMsg } from '../../core/tell'
import { ToMoney } from '../../core/values/money'
import { yesNo } from '../../core/values/words'
import { pickOption } from '../../ui/choices/pickOption'
import { ChoiceField, Field, numberFields, textFields } from '../../ui/forms/Field'
import { useSideList } from '../../ui/useAnswer'
import { useDraft } from '../../ui/useDraft'
import {
  type FilmLine,
  film,
  isAllSubsidy,
  noClaimant,
  placesOf,
  type RegionRow,
  selfFundedOf,
  villageGroups,
} from '../film/film'
import type { LineEditor } from '../form/LineCard'
import { formOwner, OrderFormPage } from '../form/OrderFormPage'
import { orderFormDrafts, recyclingKeys } from '../keys'
import type { Claimant } from '../records'
import { filmUnit, getUnit } from '../unit/profiles'

/** What lies within the unit's region, down to the villages. The server names the region itself first. */
async function getRegions() {
  // `regionId` is a path whose last part is the unit's own region: '1/12/123' gives '123'. Without
  // a unit or a region there is no request and the list is empty.
  const code = recyclingKeys.plasticFilmSubsidyStore.get()?.regionId?.split('/').pop()
  if (!code) return []
  const url = `/Api/RegionInfo/GetRegionAndChildrenByRegionId?regionId=${encodeURIComponent(code)}&childrenLevel=5`
  // The first row is the region itself and is skipped, so a region with nothing below it leaves no
  // choices.
  const [, ...within] = await $list<RegionRow>({ url, lostMsg })
  return placesOf(within)
}

/** The list says nothing when it has failed to fetch the unit, and without a region no record can be saved. */
async function getRegionsAgain() {
  const unit = recyclingKeys.plasticFilmSubsidyStore
  // The unit has to be stored before `getRegions` runs, because that reads the region from the
  // store. A unit already there is not fetched again.
  if (!unit.get()) unit.set(await getUnit(filmUnit))
  return getRegions()
}

/** A unit hands subsidised film out to a farmer. */
export default function NewFilmRecord() {
  const [claimant, setClaimant] = useDraft(orderFormDrafts.newParms(formOwner(2)), (left = noClaimant) => left)
  // Merges into the latest claimant, so that an edit of one field keeps the others.
  const change = (edited: Partial<Claimant>) => setClaimant(typed => ({ ...typed, ...edited }))
  const regions = useSideList(getRegions)

  async function pickRegion() {
    // An empty list may only mean that the first request came too early or found no unit, so a
    // click asks again and waits. The new answer serves this one pick and does not change
    // `regions`.
    const known = regions.length > 0 ? regions : await loading(getRegionsAgain(), { covered: true })
    const chosen = await pickOption('区域地址', known, ({ label }) => label)
    // Id and name are set together, so that the text shown belongs to the id that is sent.
    if (chosen) change({ regionId: chosen.regionId, regionName: chosen.regionName })
  }

  async function pickGroup() {
    const villageGroup = await pickOption('所在村组', villageGroups, String)
    if (villageGroup) change({ villageGroup })
  }

  // The order inside `own` matters. The funds flag stands before the spread, so a value in the
  // claimant would win over false; `idCord` stands after it, so the result of `registeredNumber`
  // replaces the typed text, while the input goes on showing what was typed.
  return (
    <OrderFormPage
      profile={film}
      own={{ isFarmerSettlementFunds: false, ...claimant, idCord: registeredNumber(claimant.idCord) }}
      Amounts={Amounts}
      onSaved={() => openOrReturn('plasticFilmSubsidy')}
    >
      {textFields(claimant, change)('idCord', '身份证号 *', {
        placeholder: '请输入身份证号',
      })}
      <ChoiceField label="区域地址 *" placeholder="请选择区域地址" text={claimant.regionName} onClick={pickRegion} />
      <ChoiceField label="所在村组 *" placeholder="请选择所在村组" text={claimant.villageGroup} onClick={pickGroup} />
    </OrderFormPage>
  )
}

function Amounts({ line, change, wrong, amount }: LineEditor<FilmLine>) {
  const number = numberFields(line, change)
  // `wrong` names a single field, and only the input of that name is marked. 'actualFee' has no
  // input here, so the price text below carries its own mark.
  const look = (field: string) => ({ maxLength: 12, className: field === wrong ? 'wrong' : undefined })
  return (
    <>
      {number('promotionArea', '推广面积(亩) *', {
        ...look('promotionArea'),
        decimals: 5,
        placeholder: '请输入推广面积',
      })}
      {number('quantity', '补贴数量(KG) *', {
        ...look('quantity'),
        placeholder: '请输入补贴数量',
        // Formatting waits until the field is left, since rewriting the text at each keystroke
        // would disturb the typing.
        onBlur: () => change({ quantity: ToMoney(line.quantity, false) }),
      })}
      <div className="field-pair">
        <Field label="自筹数量(KG)">{line.quantity ? selfFundedOf(line).toFixed(2) : '--'}</Field>
        <Field label="是否全部补贴">{yesNo(isAllSubsidy(line))}</Field>
      </div>
      <div className="field-pair">
        <Field label="单价(元)">
          <span className={wrong === 'actualFee' ? 'alarm' : undefined}>
            {(line.package && line.actualFee) || '--'}
          </span>
        </Field>
        <Field label="是否补账">{yesNo(line.package?.feeRow?.isAccount)}</Field>
      </div>
      <Field label="总金额(元)">{amount ? ToMoney(amount, false) : '--'}</Field>
    </>
  )
}
