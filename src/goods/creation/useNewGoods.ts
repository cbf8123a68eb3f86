import { accountKeys } from '../../account/keys'
import { getUrlParam, open, replace } from '../../core/navigation/address'
import { whileHere } from '../../core/navigation/visit'
import { $http, orElse } from '../../core/servers/server'
import { alert, loading, lostMsg } from '../../core/tell'
import { forgetTyped, useForm } from '../../ui/forms/useForm'
import { notFoundMsg, searchGoods } from '../base/goodsBase'
import { generatedBarCode, loadChoices } from '../form/requests'
import { goodsKeys } from '../keys'
import type { PurchaseConfig } from '../records'
import { beginScan } from '../scan/newestScan'
import { isAddress } from '../scan/scan'
import { checkTraceCode, getUUID, tellUnknownCode } from '../scan/traceCode'
import { noLabel, withImport, withOnlyHit, withoutHit, withPackagesOf } from './fromGoodsBase'
import { blankGoods, type NewGoods, setLazyConfig } from './newGoods'

/** The store's defaults, where they are in force. Who may set them is sent there while the store has none. */
async function purchaseDefaults(): Promise<PurchaseConfig | undefined> {
  const settings = accountKeys.menuAllList.get()?.find(top => top.name === '设置')
  if (!settings?.children?.some(entry => entry.id === 'R_ERP_1015006')) return undefined
  const request = { url: '/Api/Store/GetPurchaseConfig', showMsg: false }
  const answer = await $http<PurchaseConfig>(request).catch(orElse(undefined))
  // `replace`, or the way back from the settings would lead to this form, which would send him there again.
  if (answer && !answer.data) alert('进货参数默认值未设置，需跳转设置').then(() => replace('purchaseConfig'))
  return answer?.data?.state ? answer.data : undefined
}

async function generateCode({ goodsType, goodsCode }: NewGoods): Promise<Partial<NewGoods>> {
  const generated = generatedBarCode(goodsType, { showMsg: false, keepsToken: true })
  return { goodsTM: true, goodsCode: (await generated.catch(orElse(''))) || goodsCode }
}

/** The barcode that the page was opened with. */
export const givenBarCode = () => getUrlParam('goodscode') ?? ''

/** How the page that creates a goods has it filled. */
export interface NewGoodsSource {
  /** Fills in what the page that has opened the form knows of the goods, also where one was chosen in the goods base. */
  given?(): Promise<(form: NewGoods) => NewGoods>
  /** Class, name and registration number are the opener's: they cannot be typed, and nothing is bought or imported. */
  isNamed?: boolean
  /** What the import list is opened with; without any it comes back one step with its choice. */
  importArguments?(): Record<string, string | number>
}

/** The form with all that comes from outside, so that nothing arrives late and overwrites what was typed. */
async function loadNewGoods(source: NewGoodsSource): Promise<NewGoods> {
  const { given } = source
  const [choices, defaults, withGiven] = await Promise.all([loadChoices(lostMsg), purchaseDefaults(), given?.()])
  const region = goodsKeys.regionDeposit.get()
  const deposit = !goodsKeys.yajinKg.get() ? 'none' : region?.projectType ? 'locked' : 'typed'
  const imported = goodsKeys.addGoods.get()
  const blank: NewGoods = {
    ...blankGoods({ ...choices, deposit }, region?.deposit ?? 0),
    goodsQrCode: goodsKeys.ewCode.get() ?? null,
  }
  const kept = goodsKeys.huitian.get()
  const left = kept && { ...blank, ...kept }
  if (left && !imported) return left

  // A pesticide that is typed needs its registration from the goods base, and is the one that is chosen there.
  const typed = left && !left.isIdentified ? left : undefined
  const hasFoundIt = goodsKeys.addGoodsMes.get()?.goodsName === left?.goodsCode
  const coded = (typed || source.isNamed || hasFoundIt) && left?.goodsCode ? left : undefined
  let form: NewGoods = {
    ...(typed ?? blank),
    goodsCode: coded?.goodsCode ?? givenBarCode(),
    goodsTM: coded?.goodsTM ?? false,
    goodsQrCode: blank.goodsQrCode,
  }
  if (imported) {
    form = withImport(form, imported)
    if (!form.goodsCode) form = { ...form, ...(await generateCode(form)) }
  }
  if (defaults && !typed) form = setLazyConfig(form, defaults)
  if (withGiven) form = withGiven(form)
  // After `withGiven`, which would replace the prices that were typed.
  return imported && left?.isIdentified ? withPackagesOf(form, left) : form
}

/** To the goods base. A label that has named a goods stays with that one, and passes to no other. */
function openImportList(form: NewGoods, source: NewGoodsSource) {
  goodsKeys.addGoodsMes.set({ ...goodsKeys.addGoodsMes.get(), goodsType: String(form.goodsType) })
  goodsKeys.addGoods.remove()
  goodsKeys.huitian.set(form)
  // What was typed for this goods must not be laid over the one that is chosen.
  forgetTyped()
  if (form.goodsQrCode && !form.isIdentified) goodsKeys.ewCode.set(form.goodsQrCode)
  else goodsKeys.ewCode.remove()
  open('addGoods_goodsList', source.importArguments?.())
}

/** The form of a new goods, and the ways in which it is filled other than by hand. */
export function useNewGoods(source: NewGoodsSource) {
  const form = useForm(() => loadNewGoods(source))

  /** The page is covered meanwhile; only the scanner can come between, and then its newer code counts. */
  async function scanned(text: string, code: string) {
    if (!form.fields) return
    let fields = form.fields
    const scan = beginScan()
    function change(edited: Partial<NewGoods>) {
      fields = { ...fields, ...edited }
      form.change(edited)
    }

    /** What cannot be typed is never emptied, or the form could not be saved. */
    function stillNamed(next: NewGoods): NewGoods {
      if (!source.isNamed) return next
      const goodsName = next.goodsName || fields.goodsName
      return { ...next, goodsName, registerNumber: next.registerNumber || fields.registerNumber }
    }
    const isLink = isAddress(text)
    const barCode = isLink ? '' : code
    const isReadAgain = barCode !== '' && barCode === fields.goodsCode
    const missed = () => stillNamed(withoutHit(fields, barCode))

    if (isLink) {
      checkTraceCode(text)
      // The label is this goods' own, whether or not the goods base knows it.
      if (text !== fields.goodsQrCode) change({ goodsQrCode: text, guidCode: null })
      const guidCode = await whileHere(loading(getUUID(text), { covered: true }), scan)
      if (guidCode === undefined) return tellUnknownCode()
      change({ guidCode: fields.guidCode || guidCode || null })
    } else change({ goodsCode: code, goodsTM: false })

    const goodsCodeType = String(fields.goodsType)
    const search = searchGoods(isLink ? [text] : [text, code], goodsCodeType)
    const { text: goodsName, hits } = await whileHere(search, scan)
    if (hits.length > 1) {
      goodsKeys.addGoodsMes.set({ goodsName, goodsCodeType })
      if (isReadAgain || !(isLink || fields.isIdentified)) return openImportList(fields, source)
      // The barcode of a goods that was there before goes with it.
      const goodsCode = isLink && fields.isIdentified && !source.isNamed ? '' : fields.goodsCode
      return openImportList({ ...missed(), goodsCode }, source)
    }
    if (hits.length === 0) {
      change(missed())
      return alert(notFoundMsg(goodsName))
    }
    change(stillNamed(withOnlyHit(fields, hits[0], barCode)))
    if (!fields.goodsCode) change(await whileHere(generateCode(fields), scan))
  }

  async function toggleGeneratedBarCode(isOn: boolean) {
    form.change(isOn && form.fields ? await generateCode(form.fields) : { goodsTM: false })
  }

  return {
    ...form,
    // The goods base's code came with the label, and is cleared with it.
    change: (edited: Partial<NewGoods>) =>
      form.change(edited.goodsQrCode === null ? { ...edited, ...noLabel } : edited),
    scanned,
    toggleGeneratedBarCode,
    importGoods: () => form.fields && openImportList(form.fields, source),
  }
}
