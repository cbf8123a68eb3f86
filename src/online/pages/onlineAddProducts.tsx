/*
 * Copies a partner's goods into the catalogue of the store that the address names as target. The
 * address also tells where the goods is read from, which picture it gets and whether prices are
 * shown. The loaded goods becomes a form, which scans and generated codes change in place. Saving
 * checks the form, creates the goods, and then either begins the next one or goes back to the
 * picker.
 */
import { useCostRight } from '../../account/branches'
import type { Check } from '../../core/input/checks'
import { back, getUrlParam } from '../../core/navigation/address'
import { whileHere } from '../../core/navigation/visit'
import { create } from '../../core/servers/book'
import { $record, orElse } from '../../core/servers/server'
import { ImgApiUrl } from '../../core/settings'
import { loading, passes, success, toast } from '../../core/tell'
import { words } from '../../core/values/words'
import { notFoundMsg, searchGoods } from '../../goods/base/goodsBase'
import { barCodeCheck } from '../../goods/form/goodsFields'
import { generatedBarCode } from '../../goods/form/requests'
import { beginScan } from '../../goods/scan/newestScan'
import { isAddress } from '../../goods/scan/scan'
import { checkTraceCode, getUUID, tellUnknownCode } from '../../goods/scan/traceCode'
import { FormFrame } from '../../ui/forms/FormPage'
import { SaveButtons } from '../../ui/forms/SaveButtons'
import { beginNext, useForm } from '../../ui/forms/useForm'
import { MissingRecord } from '../../ui/MissingRecord'
import { CopySections } from '../addGoods/CopySections'
import {
  baseClass,
  type CopyForm,
  copyBody,
  copyForm,
  isOtherGoods,
  type OfferedGoods,
  withBaseRecord,
} from '../addGoods/copiedGoods'

const storage = `${ImgApiUrl}erp/`

/** The form, filled from the partner's goods that the address names. */
async function initGoods(): Promise<CopyForm> {
  // With the type PF the goods is found by its base id together with its store; otherwise
  // `goodscode` alone is enough, and another controller answers.
  const isDirect = getUrlParam('postType') === 'PF'
  const goods = await $record<OfferedGoods>({
    url: `/Api/${isDirect ? 'Wholesale' : 'Goods'}/GetOnelineGoodsInfoById`,
    data: isDirect
      ? { id: getUrlParam('baseGoodsId'), storeid: getUrlParam('storeid') }
      : { id: getUrlParam('goodscode') },
    loading: true,
  })
  const img = getUrlParam('img')
  return copyForm(goods, img ? storage + img : undefined)
}

/**
 * The pair is taken apart so that its test can be joined to a further condition below while its
 * text stays the same.
 */
const [isBadCode, badCodeText] = barCodeCheck

/**
 * Each entry is a test that is true for a bad form, with the message for it.
 */
const checks: Check<CopyForm>[] = [
  [form => form.levels.length === 0, '该商品没有包装单位，无法添加'],
  // Whatever the other store has there may stay.
  [form => form.goodsCode !== form.goods.goodsCode && isBadCode(form), badCodeText],
]

async function save(form: CopyForm, addsAnother: boolean) {
  if (!passes(checks, form)) return
  const targetStoreId = getUrlParam('targetStoreId') ?? ''
  // The picker that opened the form has kept its partner, warehouse and cart.
  const finish = addsAnother ? beginNext : () => back()
  // If this throws, neither the success message nor `finish` below is reached, and the form stays
  // open.
  await create({
    name: '添加商品',
    url: '/Api/OrderPurchase/GoodsAdd',
    data: copyBody(form, targetStoreId, storage),
    about: targetStoreId,
    goods: [{ id: getUrlParam('goodscode'), name: form.goods.goodsName }],
    needsData: true,
    finish,
  })
  success('新增成功')
  finish()
}

/** Copies a goods with all its package levels: a supplier's into the own catalogue, or an own one into a member's. */
export default function OnlineAddProducts() {
  const form = useForm(initGoods)
  const { fields, change } = form
  // Only the presence of the parameter counts, not its value. Prices then need the cost right too;
  // the hook stands first in the next line so that it runs on every render.
  const isPriced = getUrlParam('showPrice') !== null
  const showsPrices = useCostRight(isPriced) && isPriced

  async function scanned(text: string, code: string) {
    if (!fields) return
    const scan = beginScan()
    const isLink = isAddress(text)
    // The scan shows in its field before it is looked up. `fields` remains the form as it was when
    // the scan came, which is what allows the old value to be put back further down.
    change(isLink ? { goodsQrCode: text } : { goodsCode: code })
    if (isLink) {
      checkTraceCode(text)
      if ((await whileHere(loading(getUUID(text), { covered: true }), scan)) === undefined) return tellUnknownCode()
    }
    // A link is searched as it stands; for other scans both the raw text and the code taken from
    // it are tried.
    const found = await whileHere(searchGoods(isLink ? [text] : [text, code], baseClass(fields)), scan)
    // Among several hits, one that is not another goods wins, wherever it stands in the list. The
    // refusal below is reached only when every hit belongs to another goods.
    const hit = found.hits.find(record => !isOtherGoods(fields.goods, record))
    if (hit) change({ goods: withBaseRecord(fields.goods, hit) })
    else if (found.hits.length === 0) toast(notFoundMsg(found.text))
    else {
      // Takes the scan back: if the field held A and the scanned B belongs to another goods, A
      // stands there again.
      change(isLink ? { goodsQrCode: fields.goodsQrCode } : { goodsCode: fields.goodsCode })
      toast(words`该码属于其他商品：${found.hits[0].goodName}`)
    }
  }

  async function generateCode(isCodeGenerated: boolean) {
    // Switching generation off asks the server nothing and changes the flag alone. Switching it on
    // waits for the code, and when none is obtained the one in the field is kept.
    const asked = isCodeGenerated && fields && generatedBarCode(baseClass(fields), { showMsg: false })
    const goodsCode = asked && (await asked.catch(orElse('')))
    change({ isCodeGenerated, ...(goodsCode && { goodsCode }) })
  }

  return (
    <FormFrame
      title="添加商品"
      foot={fields && <SaveButtons save={addsAnother => form.save(typed => save(typed, addsAnother))} />}
    >
      {fields ? (
        <CopySections {...{ fields, change, showsPrices }} onScan={scanned} onGenerate={generateCode} />
      ) : (
        <MissingRecord loading={form} />
      )}
    </FormFrame>
  )
}
