/*
 * Draws and saves the form for one order, with the programme's texts, checks and line fields
 * passed in as a profile. Lines, giver, member type and pictures are each kept under one owner
 * key, so a page built anew finds them again; the page's own fields come in through props. Edits
 * go through small functions that update a draft, and amounts are worked out again from the lines
 * at every render. Saving runs in a fixed order: settle the member type, check, ask for a late day
 * if needed, look up the member, send, then hand the sent request to onSaved.
 */
import { Button } from 'antd-mobile'
import { type ComponentType, type ReactNode, useEffect, useRef, useState } from 'react'
import { getOwnUnit } from '../../account/ownUnit'
import { back, open } from '../../core/navigation/address'
import { $list, orElse, showAnew } from '../../core/servers/server'
import { ImgApiUrl } from '../../core/settings'
import { loading, toast } from '../../core/tell'
import { guid } from '../../core/values/guid'
import { sumOf } from '../../core/values/money'
import '../../ui/forms/FormPage.css'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { Sum, SumBar } from '../../ui/SumBar'
import { useSubmit } from '../../ui/submit'
import { useSideList } from '../../ui/useAnswer'
import { useDraft } from '../../ui/useDraft'
import { useNeeded } from '../../ui/useNeeded'
import { orderFlow, orderFormDrafts } from '../keys'
import { amountsOf } from '../orders/amounts'
import { getMemberTypes } from '../orders/orderWork'
import { PicturesCard, SignButton } from '../pictures/PicturesCard'
import { useDemands } from '../pictures/useDemands'
import { useOrderPictures } from '../pictures/useOrderPictures'
import type { DepartmentTagType, PointMember, Programme, RecyclingOrderRequest } from '../records'
import { GiverCard } from './GiverCard'
import { LineCard, type LineEditor } from './LineCard'
import {
  type Fault,
  type FormLine,
  firstFault,
  type Giver,
  memberOf,
  needsLateEntry,
  type OrderProfile,
  type OwnFields,
  orderBody,
  ownAttachments,
  withCardOf,
} from './orderForm'
import './OrderFormPage.css'
import { usePackages } from './packages'
import { askLateDay, clearForm, sendOrder } from './sending'

/** Whose the drafts and the pictures of a programme's form are. */
export const formOwner = (type: Programme) => `${type}:${orderFlow.run()}`

interface Props<Own extends OwnFields, Line extends FormLine> {
  profile: OrderProfile<Own, Line>
  /** The page holds these itself, in a draft for `formOwner`; `children` are their lines in the form's head. */
  own: Own
  children: ReactNode
  /** A line's fields below its package. */
  Amounts: ComponentType<LineEditor<Line>>
  /** Leaves the page. */
  onSaved(sent: RecyclingOrderRequest): unknown
}

/**
 * Without a unit of its own the list is empty. A failed request stays a rejection in the shared
 * promise, and save turns it into an empty list, so the order can still be sent without a member
 * id.
 */
async function getMembers() {
  const unit = await getOwnUnit({ showMsg: false })
  return unit ? $list<PointMember>({ url: `/Api/Member/GetDepList?DepartmentId=${unit.id}`, showMsg: false }) : []
}

/**
 * The server's code and name become the value and text under which the draft keeps a choice.
 */
const asChoice = ({ code, name }: DepartmentTagType) => ({ value: code, text: name })

/** A point records an order with a farmer. All that stands in it survives the way to the signature. */
export function OrderFormPage<Own extends OwnFields, Line extends FormLine>(props: Props<Own, Line>) {
  const { profile, own, Amounts } = props
  const { texts } = profile
  // Fixed at the first render. Sending and leaving both end the flow, and a key worked out again
  // after that could point to other drafts.
  const [owner] = useState(() => formOwner(profile.type))
  const { demands, knownDemands } = useDemands(1)
  const { goodsTypes, pickPackage, expirePackages } = usePackages(profile.type)
  const { answer: memberTypes = [], known: knownMemberTypes } = useNeeded(getMemberTypes, '未能获取会员类型', [])
  // The initializer starts the request once and keeps its promise, so the list on show and save
  // wait for the same answer.
  const [askedMembers] = useState(getMembers)
  const members = useSideList(() => askedMembers)

  const newLine = () => ({ ...profile.blankLine, key: guid() }) as Line
  // Only a missing draft gets a blank line. A kept list that is empty stays empty, and firstFault
  // then reports it with texts.noLine.
  const [keptLines, setLines] = useDraft(orderFormDrafts.orderPurchaseGoods(owner), kept => kept ?? [newLine()])
  const lines = keptLines as Line[]
  const [giver, setGiver] = useDraft(
    orderFormDrafts.giverTyped(owner),
    kept => kept ?? { giver: '', phone: '', remark: '' },
  )
  // Stays undefined until the user chooses. The first member type is merely shown and sent in its
  // place, not written to the draft.
  const [chosenType, setChosenType] = useState(orderFormDrafts.departmentTagList(owner).get)
  const [keptPictures, setPictures] = useOrderPictures(owner)
  // A card that is typed over goes out of sight, and comes back with its name.
  const pictures = { ...keptPictures, attachments: ownAttachments(giver, members, keptPictures.attachments, ImgApiUrl) }
  const [fault, setFault] = useState<Fault>()
  const { submit, pending } = useSubmit()

  const body = useRef<HTMLDivElement>(null)
  // Runs after the render that marks the field, so the mark is there to be found. Each failed save
  // sets a new fault object, so the same fault scrolls into view again.
  useEffect(() => {
    body.current?.querySelector('.wrong, [aria-invalid="true"]')?.scrollIntoView({ block: 'center' })
  }, [fault])

  function changeGiver(edited: Partial<Giver>) {
    // The member is matched again at each edit, the one already held coming first. If members 5
    // and 9 share name and phone and 9 was picked, 9 stays; change one digit of the phone and
    // neither matches, so the member is dropped.
    setGiver(typed => ({ ...typed, ...edited, member: memberOf({ ...typed, ...edited }, members) }))
  }

  function chooseType(type: DepartmentTagType) {
    // The draft outlives the page, the state redraws it: both must be set.
    orderFormDrafts.departmentTagList(owner).set(asChoice(type))
    setChosenType(asChoice(type))
  }

  // Lines without a package have no fee yet and are left out, so amounts follows the places in
  // this list, not those in lines.
  const readable = lines.filter(line => line.package)
  const amounts = amountsOf(readable.map(profile.sentLine))

  function editorOf(line: Line): LineEditor<Line> {
    const isMarked = fault?.lineKey === line.key
    function change(edited: Partial<Line>) {
      // Works on the latest lines and finds its own by key, so two changes in a row do not undo
      // each other.
      setLines(all => all.map(other => (other.key === line.key ? { ...other, ...edited } : other)))
      if (isMarked) setFault(undefined)
    }
    // With three lines and no package on the second, the third reads amounts[1]. The second gets
    // index -1, and so an undefined amount.
    return { line, change, wrong: isMarked ? fault.field : undefined, amount: amounts[readable.indexOf(line)] }
  }

  function addLine() {
    setLines([...lines, newLine()])
    // The new card is not in the page yet when setLines returns, so the scroll waits for a frame.
    requestAnimationFrame(() => body.current?.scrollIntoView({ block: 'end' }))
  }

  async function save() {
    // Waits for the member types if none was chosen, so that a quick save sends the same default
    // that the card shows.
    const memberType = chosenType ?? (await knownMemberTypes()).map(asChoice)[0]
    const form = { ...giver, memberType, own, pictures, lines }
    const found = firstFault(profile, form, await knownDemands())
    // Set even when nothing was found, which clears the mark of an earlier attempt.
    setFault(found)
    if (found) return toast(found.text)
    // An empty text means that no line needs a late entry; undefined means that the user gave up
    // the question, and nothing is sent.
    const addOrderTime = needsLateEntry(lines) ? await askLateDay() : ''
    if (addOrderTime === undefined) return
    // Who was typed may be one of them, and a quick hand is ahead of a long list.
    const body = orderBody(profile, form, await loading(askedMembers.catch(orElse([])), { covered: true }))
    // Drafts are cleared inside sendOrder only after the booking succeeds, so a failed one leaves
    // the form filled. Expired packages are fetched again at the next pick, with their present
    // fees.
    const sent = await sendOrder(profile.name, { ...body, addOrderTime }).catch(showAnew(expirePackages))
    // The drafts are gone by now, so the page must take what it needs from the sent request.
    await props.onSaved(sent)
  }

  // Only the way back clears the form. Opening the signature page does not pass here, which is why
  // the drafts survive it.
  function leave() {
    clearForm()
    back()
  }

  // Empty while loading as well as when the programme has none; either way the lines are hidden
  // and saving is disabled.
  const types = goodsTypes.answer ?? []
  return (
    <Page
      title={texts.title}
      onBack={leave}
      actions={<SignButton onClick={() => open('eleSign')} />}
      foot={
        <SumBar ok="保存" disabled={types.length === 0} isBusy={pending} onSubmit={() => submit(save)}>
          <Sum
            label={own.isFarmerSettlementFunds ? `${texts.sum}（打到交回人银行卡）` : texts.sum}
            amount={sumOf(amounts)}
          />
        </SumBar>
      }
    >
      <div className="form-sections order-form" ref={body}>
        <GiverCard
          {...{ texts, knownMemberTypes, members }}
          memberType={chosenType ?? memberTypes.map(asChoice)[0]}
          fields={giver}
          change={changeGiver}
          onMemberType={chooseType}
          onMember={member =>
            setPictures({ ...pictures, attachments: withCardOf(member, pictures.attachments, ImgApiUrl) })
          }
          offersSelf={!own.isFarmerSettlementFunds}
        >
          {props.children}
        </GiverCard>
        <div className="order-form-lines">
          {!goodsTypes.answer && <MissingRecord loading={goodsTypes} />}
          {types.length > 0 && (
            <>
              {lines.map((line, place) => (
                <LineCard
                  key={line.key}
                  {...editorOf(line)}
                  title={`${texts.line}（${place + 1}）`}
                  goodsTypes={types}
                  pickPackage={pickPackage}
                  onDelete={() => setLines(lines.filter(other => other !== line))}
                >
                  <Amounts {...editorOf(line)} />
                </LineCard>
              ))}
              <Button block color="primary" fill="outline" onClick={addLine}>
                新增
              </Button>
            </>
          )}
        </div>
        <PicturesCard {...{ pictures, demands }} onChange={setPictures} />
      </div>
    </Page>
  )
}
