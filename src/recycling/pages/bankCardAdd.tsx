/*
 * Edits a bank card and fills in its bank from the number, either by a look-up two seconds after
 * the last change or by letting the server read a photo. Both ways and the check before saving
 * share three refs: `turn` makes older look-ups give up, `lacksBank` tells that the number still
 * awaits its bank, and `typedBank` keeps a name entered by hand. Saving updates a stored card, or
 * adds one for the store or for a farmer, depending on the address parameters.
 */
import { TextArea } from 'antd-mobile'
import { CameraOutline } from 'antd-mobile-icons'
import { useRef, useState } from 'react'
import { withoutGroups } from '../../core/input/patterns'
import { back, getUrlParam, replace } from '../../core/navigation/address'
import { wait } from '../../core/navigation/visit'
import { create } from '../../core/servers/book'
import { $http, orElse } from '../../core/servers/server'
import { uploadAddress } from '../../core/servers/upload'
import { loading, lostMsg, passes, success, toast } from '../../core/tell'
import { Switch } from '../../ui/choices/Tick'
import { Field, textFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { digitKeys } from '../../ui/forms/NumberInput'
import { TextInput } from '../../ui/forms/TextInput'
import { useFields } from '../../ui/forms/useFields'
import { type Intake, pictureRefusal } from '../../ui/pictures/intake'
import { PictureInput } from '../../ui/pictures/PictureInput'
import { accepts, takePicture } from '../../ui/pictures/takePicture'
import { bankTaken, type CardFields, cardChecks, cardFields, cardTitle, isCardNumber } from '../cards/card'
import { getCard } from '../cards/cardWork'

/** The server reads it, so it goes as it is. */
const cardPhoto: Intake = { folder: 'erp/bankCard/', refusal: pictureRefusal }

/**
 * Both callers of `findBank` have tested the number with `isCardNumber` before it goes into the
 * address. An answer without a bank name becomes an empty object, not empty texts.
 */
async function getBank(number: string) {
  const url = `/Api/SWBankCard/GetBankTypeByCardNo?bankNumber=${number}`
  const { data } = await $http<{ bankTypeName?: string; bankTypeCode?: string }>({ url, showMsg: false })
  return data?.bankTypeName ? { bankName: data.bankTypeName, bankNameCode: data.bankTypeCode ?? '' } : {}
}

/**
 * Uploads the photo first, then sends its address to be read, and renames the answer to the fields
 * of the form.
 */
async function readCard(photo: File) {
  const { data } = await $http<{ card_num?: string; bank_name?: string; card_type?: string }>({
    url: '/Api/SWBankCard/GetBankInfoByCardUrl',
    data: { cardUrl: uploadAddress(await takePicture(photo, cardPhoto)) },
    loading: 'covered',
    lostMsg,
  })
  // Answers undefined after the message, so `takePhoto` leaves the form untouched.
  if (!data) return void toast('无法找到银行信息')
  return {
    bankCardNumber: withoutGroups(data.card_num ?? ''),
    bankName: data.bank_name ?? '',
    bankNameCode: data.card_type ?? '',
  }
}

/** A new card of the store, one of its cards by `id`, or the card of the farmer with `phone` and `cardName`. */
export default function BankCardForm() {
  const [id, phone] = [getUrlParam('id'), getUrlParam('phone')]
  // A `phone` outweighs an `id`: with both, a farmer's card is added and nothing is loaded.
  const isEdit = Boolean(id && !phone)
  const form = useFields(
    isEdit
      ? { load: () => getCard(id), fieldsOf: cardFields, together: [['bankCardNumber', 'bankName', 'bankNameCode']] }
      : cardFields({ cardName: getUrlParam('cardName'), isDefault: true }),
  )
  const [wrong, setWrong] = useState<string>()
  const photoInput = useRef<HTMLInputElement>(null)
  /** Counts the numbers that have stood in the field: a look-up is for the last of them alone. */
  const turn = useRef(0)
  /** The bank of the number on screen was not looked up yet. */
  const lacksBank = useRef(false)
  const typedBank = useRef('')

  function change(edited: Partial<CardFields>) {
    form.change(edited)
    // A mark goes when its own field is edited. With `cardName` marked, typing a remark leaves it
    // standing.
    if (wrong && wrong in edited) setWrong(undefined)
  }

  async function typeNumber(bankCardNumber: string) {
    // A bank code means that the name was found for the number before. On a stored card with a
    // code, the first changed digit therefore empties the bank name, as `typedBank` is still
    // empty. A name without a code stays.
    const { bankName, bankNameCode } = form.newest()!
    // A bank that was found, and not typed, is that of the number before.
    change({ bankCardNumber, bankName: bankNameCode ? typedBank.current : bankName, bankNameCode: '' })
    lacksBank.current = true
    // Each change takes a new turn. Typing three digits quickly starts three waits, and the first
    // two find a higher count and stop, so one look-up is made.
    const own = ++turn.current
    await wait(2000)
    if (own !== turn.current) return
    // The number is judged after the pause, so a half-typed one is not marked while the user is
    // still typing.
    if (isCardNumber(bankCardNumber)) await findBank(bankCardNumber)
    else setWrong('bankCardNumber')
  }

  async function findBank(number: string) {
    // Takes a turn of its own, so a wait or an answer still under way is dropped when `check`
    // calls this directly.
    const own = ++turn.current
    const bank = await getBank(number)
    if (own !== turn.current) return
    // Reached only after an answer for the current number. If the request fails, the flag stays up
    // and `check` tries again.
    lacksBank.current = false
    form.change(bankTaken(bank, typedBank.current))
  }

  async function takePhoto(photo: File) {
    // A refused photo is not uploaded.
    const read = accepts(photo, cardPhoto) && (await readCard(photo))
    if (!read) return
    // Ends any look-up for a typed number, which could otherwise overwrite the bank read from the
    // photo. The name typed by hand is dropped too, since it belonged to the number before.
    turn.current++
    lacksBank.current = false
    typedBank.current = ''
    change(read)
  }

  // A farmer's card leads to the index page, which replaces this one; the store's own lead back to
  // where the user came from.
  function finish() {
    if (phone) replace('index')
    else back()
  }

  async function check() {
    const typed = form.newest()!
    // A quick hand is ahead of the look-up.
    if (lacksBank.current && isCardNumber(typed.bankCardNumber))
      await loading(findBank(typed.bankCardNumber), { covered: true }).catch(orElse(undefined))
    // Read again, because the look-up may just have filled in the bank; `typed` still holds the
    // card from before it.
    const card = form.newest() ?? typed
    // Marks the first failing field in the order of `cardChecks`. `passes` gets the same checks
    // and the same card, so the mark and the verdict agree on what was examined.
    setWrong(Object.entries(cardChecks).find(([, [fails]]) => fails(card))?.[0])
    return passes(Object.values(cardChecks), card)
  }

  // A farmer's card is wrapped as `item` beside the phone, the store's own is sent bare. `about`
  // holds the holder's name and the last four digits: "12345678" gives "5678".
  async function save(card: CardFields) {
    const item = { ...card, id }
    if (isEdit) await $http({ url: '/Api/SWBankCard/Update', data: item, loading: 'covered', lostMsg })
    else
      await create({
        ...(phone
          ? { url: '/Api/SWBankCard/AddBankByFarmer', data: { phone, item } }
          : { url: '/Api/SWBankCard/Add', data: item }),
        name: '银行卡',
        about: [card.cardName, card.bankCardNumber.slice(-4)],
        partner: `${card.cardName}，${cardTitle(card)}`,
        finish,
      })
    success('操作成功')
    finish()
  }

  return (
    <FormPage title={isEdit ? '编辑银行卡' : '新增银行卡'} {...{ form, check, save }} ok={isEdit ? '保存' : '确定'}>
      {card => {
        // Marks the fields made by `text`. The number field is built by hand below and compares
        // `wrong` itself.
        const text = textFields(card, change, wrong)
        return (
          <div className="card narrow">
            <Field label="银行卡号 *" wide>
              <span className="field-with-button">
                <TextInput
                  {...digitKeys}
                  autoComplete="off"
                  className={wrong === 'bankCardNumber' ? 'wrong' : undefined}
                  placeholder="请输入银行卡号"
                  maxLength={20}
                  value={card.bankCardNumber}
                  onChange={typeNumber}
                />
                <button
                  type="button"
                  className="icon-button"
                  aria-label="拍照识别"
                  onClick={() => photoInput.current?.click()}
                >
                  <CameraOutline />
                </button>
              </span>
            </Field>
            <PictureInput ref={photoInput} hidden onPick={takePhoto} />
            {text('cardName', '持卡人姓名 *', { placeholder: '请输入持卡人姓名', maxLength: 10 })}
            {text('bankName', '银行名称 *', {
              placeholder: '银行名称',
              maxLength: 20,
              // Kept beside the form as well, so that `typeNumber` can put the name back when the
              // number changes after a bank was found.
              onChange(bankName) {
                typedBank.current = bankName
                change({ bankName })
              },
            })}
            <Field label="备注">
              <TextArea rows={4} placeholder="请输入备注" value={card.remark} onChange={remark => change({ remark })} />
            </Field>
            <Field label="是否默认">
              <Switch checked={card.isDefault} onChange={isDefault => change({ isDefault })} />
            </Field>
          </div>
        )
      }}
    </FormPage>
  )
}
