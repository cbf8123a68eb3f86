/*
 * Edits a suit on top of a wholesale checkout: the parts are the checkout's lines, while name, tag
 * and picture are a draft tied to the same run of the flow. Saving sends both together, as an
 * update when a saved suit lies in the drafts and as a new suit otherwise. The fold at the bottom
 * opens a sale of the same lines, which changes the foot, the prices shown and the place of the
 * save button. Other pages are reached through `stepOut`, which notes in the address whether the
 * sale was open. Saving and giving up both end in `closeSuit`, which forgets the sale.
 */
import { Button, type ButtonProps, Collapse } from 'antd-mobile'
import { useRef, useState } from 'react'
import { forgetGiftGoods } from '../../cart/keys'
import { AddGoodsButton } from '../../cart/OrderLine'
import { useOrderScan } from '../../cart/useOrderScan'
import type { Check } from '../../core/input/checks'
import { getUrlParam, keepArguments, open } from '../../core/navigation/address'
import { confirm, passes, success } from '../../core/tell'
import { goodsTextOf } from '../../goods/scan/traceCode'
import { MoneyCard, MoneyRow, OrderColumns } from '../../money/MoneyBlock'
import { useCheckout } from '../../sale/checkout/Checkout'
import { editLine } from '../../sale/checkout/checkoutEvents'
import { lineEdits } from '../../sale/checkout/lineEdits'
import { SaleLines } from '../../sale/checkout/SaleLines'
import { brokenOffSale } from '../../sale/payment/keptPayment'
import { allPrices, priceNames } from '../../sale/prices'
import type { CartLine } from '../../sale/records'
import { ScanButton } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useDraft } from '../../ui/useDraft'
import { useWayBack } from '../../ui/useWayBack'
import { suitDrafts } from '../keys'
import { closeSuit } from '../leaving'
import { openPartDialog } from '../partDialog'
import type { SuitForm } from '../records'
import { addSuit, updateSuit } from '../requests'
import { PartsSale, type ScanTaker } from '../sale/PartsSale'
import { partsSale } from '../sale/profile'
import { formOf, suitPrice } from '../suit'
import { SuitFields } from './SuitFields'
import '../suits.css'

/**
 * A test that is true stops the save. The lines are not part of the form and are joined to it for
 * this check.
 */
const checks: Check<SuitForm & { lines: CartLine[] }>[] = [
  [suit => !suit.suitName, '请填写套装名'],
  [suit => suit.lines.length === 0, '请添加商品'],
]

const blankForm: SuitForm = { suitName: '', suitLabel: '' }

/** Gives a suit its name, picture and parts. The same lines can be sold on the spot, so they are held as a checkout. */
export function SuitEditor() {
  const { flow, pages } = partsSale
  const [state, change] = useCheckout(partsSale)
  // Read once, when the editor mounts, so the draft has to be in place before that. It decides
  // between update and add, the heading and the way back.
  const [saved] = useState(suitDrafts.editSuit(flow.run()).get)
  // What was typed earlier in this run wins over the saved suit, so coming back from another page
  // does not undo it.
  const [form, setForm] = useDraft(
    suitDrafts.suitMsg(flow.run()),
    typed => typed ?? (saved ? formOf(saved) : blankForm),
  )
  // Opens with the sale unfolded after a step out of it, or when a payment from this checkout was
  // broken off.
  const [isSelling, setSelling] = useState(
    () => getUrlParam('sells') !== null || Boolean(brokenOffSale(partsSale.pages.checkout)),
  )
  // Keeps the save button loading after a success, so that it cannot be pressed again while the
  // page is being left.
  const [isSaved, setSaved] = useState(false)
  const { submit, pending } = useSubmit()
  // State and not a ref: `PartsSale` needs another render once the element exists.
  const [foot, setFoot] = useState<HTMLElement | null>(null)
  // Null while the fold is closed, since the panel is destroyed then.
  const sale = useRef<ScanTaker>(null)
  const { lines, gifts, prices } = state
  const heading = saved ? '编辑套装' : '新增套装'
  // Taken from the first part, and undefined as long as there is none.
  const wareHouseId = lines[0]?.wareHouseId

  // The address of this page has to be marked before the next one opens, or the way back would
  // find the sale folded.
  function stepOut(page: string, args: Record<string, string | undefined>) {
    keepArguments({ sells: isSelling || undefined })
    open(page, args)
  }
  const addSuitParts = (rgNum?: string) => stepOut('xinzengtaozhuang', { type: 'popup', CK: wareHouseId, rgNum })
  function openGiftForm({ id }: CartLine) {
    forgetGiftGoods()
    stepOut(pages.giftForm, { id, wareHouseId })
  }

  // An open sale is asked whether it takes the scanned code. With the fold closed there is nobody
  // to ask and the answer is false, which leaves the code to the search for parts.
  useOrderScan(
    async (code, text) => addSuitParts(await goodsTextOf(code, text)),
    code => Boolean(sale.current?.takesScan(code)),
  )

  // The dialog can stay open for a while, so the edit is applied to the state of that moment and
  // not to the one from before. A dialog closed without an answer changes nothing.
  async function editSuitPartLine(line: CartLine) {
    const changed = await openPartDialog(line, 'editor')
    if (changed) change(now => editLine(now, { ...line, ...changed }))
  }

  // An update also gets the suit as it was loaded and the digests kept with it. Without an answer
  // the editor stays open with its drafts as they are.
  async function saveSuitForm() {
    if (!passes(checks, { ...form, lines })) return
    const own = suitDrafts.ownSuits(flow.run())
    const answer = await (saved ? updateSuit(form, lines, saved, own) : addSuit(form, lines, finish))
    if (!answer) return
    success('保存成功！')
    finish()
  }

  function finish() {
    setSaved(true)
    closeSuit()
  }

  // Behind a new suit lies the picker of its parts, where nothing is lost.
  const leaveSuitEditor = useWayBack(async () => {
    // A suit without parts is closed without a question.
    const question = saved ? '确定放弃编辑套装吗？' : '确定放弃套装吗？'
    if (lines.length === 0 || (await confirm(question, { ok: '确认', destroys: true }))) closeSuit()
  }, saved !== undefined)

  // Stands in the foot, or above the fold while selling. `look` is spread first, so it cannot
  // replace the loading state or the click.
  const saveButton = (text: string, look?: ButtonProps) => (
    <Button block {...look} loading={pending || isSaved} onClick={() => submit(saveSuitForm)}>
      {text}
    </Button>
  )

  // While selling, the foot is an empty element handed down to `PartsSale`. Otherwise the lines
  // show the retail price and the gifts are hidden, though they stay in the state. The accordion
  // reports null when its only panel closes, and that ends the selling.
  return (
    <Page
      title={`${heading}-保存`}
      onBack={leaveSuitEditor}
      actions={<ScanButton />}
      foot={
        isSelling ? (
          <div key="sale" className="suit-foot" ref={setFoot} />
        ) : (
          <div className="page-buttons">{saveButton('保存', { color: 'primary' })}</div>
        )
      }
    >
      <OrderColumns
        goods={
          <>
            <SuitFields heading={heading} form={form} change={edited => setForm(now => ({ ...now, ...edited }))} />
            <SaleLines
              lines={lines}
              gifts={isSelling ? gifts : []}
              prices={isSelling ? prices : { ...prices, line: 'retailPrice' }}
              {...lineEdits(partsSale.checkout, state, change)}
              onEdit={editSuitPartLine}
              onAddGift={isSelling ? openGiftForm : undefined}
            />
            {lines.length === 0 && <EmptyPicture text="还没有商品" />}
            <AddGoodsButton onClick={() => addSuitParts()} />
          </>
        }
      >
        <MoneyCard>
          {allPrices.map(price => (
            <MoneyRow
              key={price}
              label={`套装${priceNames[price]}`}
              {...(price === 'retailPrice' && { strong: true, note: `共 ${lines.length} 种商品` })}
            >
              {suitPrice(lines, price)}
            </MoneyRow>
          ))}
        </MoneyCard>
        {isSelling && saveButton('保存套装（不开单）')}
        <Collapse
          accordion
          className="suit-fold"
          activeKey={isSelling ? 'sale' : null}
          onChange={key => setSelling(key !== null)}
        >
          <Collapse.Panel key="sale" title="批发销售" destroyOnClose>
            <PartsSale
              ref={sale}
              foot={foot}
              state={state}
              change={change}
              chooseBuyer={() => stepOut(pages.buyer, { type: 'popup' })}
            />
          </Collapse.Panel>
        </Collapse>
      </OrderColumns>
    </Page>
  )
}
