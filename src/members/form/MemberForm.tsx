/*
 * Shows and saves a member's fields, which live in the caller's `form`; kept here are the marked
 * field, the search and the lists to choose from. Both sections report edits to `change`, which
 * updates the mark and passes them on to `form.change`. A tap on a save button runs `save`: right,
 * fault check, body, `send`, then `finish`, which forgets the chosen store before the caller's
 * `goOn` takes over. Leaving the page backwards forgets that store too.
 */
import { Button } from 'antd-mobile'
import { type ReactNode, useEffect, useState } from 'react'
import type { May } from '../../account/branches'
import { hasSwitch } from '../../account/menu'
import { getOwnUnit } from '../../account/ownUnit'
import { uncut } from '../../core/input/typedNumber'
import { placeInHistory } from '../../core/navigation/address'
import { orElse } from '../../core/servers/server'
import { alert, loading, success } from '../../core/tell'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { withCurrent } from '../../ui/choices/options'
import { Field, FieldLabel, numberFields, Select, textFields } from '../../ui/forms/Field'
import { FormFrame } from '../../ui/forms/FormPage'
import { digitKeys } from '../../ui/forms/NumberInput'
import { RegionField } from '../../ui/forms/RegionField'
import type { Form } from '../../ui/forms/useFields'
import { MissingRecord } from '../../ui/MissingRecord'
import { MoreMenu } from '../../ui/MoreMenu'
import { memberPicture } from '../../ui/pictures/intake'
import { PictureList } from '../../ui/pictures/PictureList'
import { useSubmit } from '../../ui/submit'
import { permits } from '../actions'
import { memberDrafts, memberKeys } from '../keys'
import { FoundMembers } from '../list/FoundMembers'
import { type MemberSearch, useMemberSearch } from '../list/useMemberSearch'
import type { MemberType } from '../records'
import { fetchLost, useMemberGrades, useMemberTypes } from '../vocabulary'
import { faultOf, type MemberBody, type MemberFields, memberBody, typeOf } from './memberFields'

/**
 * `Record` is the caller's type of record and hides TypeScript's own `Record` within this
 * interface. The page never looks into it, and only `form` carries it.
 */
interface Props<Record> {
  title: string
  form: Form<MemberFields, Record>
  may: May
  /** After a lost answer the clerk may have found the member saved: `finish` then leaves the form as a save does. */
  send(body: MemberBody, finish: () => void): Promise<unknown>
  /**
   * Told once `send` has succeeded, before the page moves on.
   */
  savedText: string
  /** The buttons that save, the main one last, and what follows on each. */
  saves: { text: string; goOn(body: MemberBody): unknown }[]
  /** The grade that is chosen once the list of grades has it. */
  firstGrade?: string
  pointsLabel: string
  /** Entries of the menu beside the search. */
  menu: { text: string; onClick(): unknown }[]
  /** Stands before the buttons that save. */
  foot?: ReactNode
  /**
   * Where it is absent, the button that reads a card is not shown.
   */
  readCard?(): void
}

/**
 * Emptying one of these marks it at once, and all must be filled before the main button gets its
 * colour. What may be saved is decided by `faultOf`, which also learns whether a phone number is
 * needed.
 */
const required = ['memberName', 'memberNumber', 'accountScore'] as const

/** The signed-in user's, to which his members count. Many have none, and a lost one holds up no save. */
const getUnit = () => getOwnUnit({ lostMsg: fetchLost }).catch(orElse(undefined))

/**
 * Both entries go together. This runs when the page is left backwards and after a save.
 */
function forgetChosenStore() {
  memberDrafts.addMember('').remove()
  memberKeys.addMemberMes.remove()
}

/** The page on which a member is entered or changed. */
export function MemberForm<Record>(props: Props<Record>) {
  const { title, form, may, send, savedText, saves, firstGrade, menu, foot, ...look } = props
  const { fields } = form
  const vocabulary = useMemberGrades()
  // Grades are compared as text, so their values become strings here. Until the answer arrives the
  // list is empty, and `chooseGrade` then changes nothing.
  const grades = (vocabulary.answer ?? []).map(({ label, value }) => ({ label, value: String(value) }))
  const types = useMemberTypes()
  // The function is handed over uncalled, so the request starts with the page and not on each
  // render. Its promise is kept, and `save` waits for that same one.
  const [unit] = useState(getUnit)
  // One field at a time carries the mark; a new fault or a newly emptied field takes it over.
  const [wrong, setWrong] = useState<keyof MemberFields>()
  // While this is set, the found members are shown over the form. If one of them is exchanged and
  // has the id of the member being edited, the form is loaded again.
  const [search, setSearch] = useState<MemberSearch>()
  const openMemberSearch = useMemberSearch(setSearch)
  const { submit, pending } = useSubmit()
  // One value serves the star at the label and the check in `save`, so that the two agree.
  const needsPhone = hasSwitch('R_ERP_1034012')

  function change(edited: Partial<MemberFields>) {
    // Only names within this edit can match, since the others are undefined and not ''. With
    // `memberName` marked, typing "A" there clears the mark, an edit of the address leaves it, and
    // emptying `memberNumber` moves it there.
    const emptied = required.find(name => edited[name] === '')
    if (emptied || (wrong && wrong in edited)) setWrong(emptied)
    form.change(edited)
  }
  // Sets the grade and its label together, so they cannot drift apart. A value that the list
  // lacks, or none, leaves the fields as they are.
  function chooseGrade(value?: string) {
    const grade = grades.find(known => known.value === value)
    if (grade) change({ memberGrade: grade.value, memberGradeStr: grade.label })
  }

  // Depends on the length because `grades` is a new array on each render. The first run usually
  // finds an empty list and does nothing; the arrival of the list, also after a retry, runs it
  // again. A grade that the fields already have is kept.
  useEffect(() => chooseGrade(fields?.memberGrade ? undefined : firstGrade), [grades.length])

  // By the arrow or by the phone's own key: a store left behind would become the origin of the next member.
  useEffect(() => {
    // Mounted at place 3, the page forgets the store when it is left for place 2, and keeps it
    // when another page is opened at 4.
    const place = placeInHistory()
    return () => {
      if (placeInHistory() < place) forgetChosenStore()
    }
  }, [])

  async function save(typed: MemberFields, goOn: (body: MemberBody) => unknown) {
    // Only a member who already has an id needs the right to edit; `permits` itself tells of a
    // refusal.
    if (typed.id && !permits(may, 'edit')) return
    const fault = faultOf(typed, needsPhone)
    // Set before the return below, so that a check without a fault also clears an older mark.
    setWrong(fault?.field)
    if (fault) return alert(fault.text, '')
    await form.save(async fields => {
      // The body is made from the fields that `form.save` hands in. The unit may still be on its
      // way, hence the wait under a covering loader.
      const data = memberBody(fields, types, await loading(unit, { covered: true }))
      // The store is forgotten before `goOn`, which may lead to the next entry; that one would
      // otherwise find it.
      function finish() {
        forgetChosenStore()
        goOn(data)
      }
      // If this rejects, neither the message nor `finish` below runs, and the chosen store is kept
      // for another try.
      await send(data, finish)
      success(savedText)
      finish()
    })
  }

  // Decides on the colour alone and disables nothing, so that a tap on an incomplete form still
  // reaches the check that names the fault.
  const isComplete = required.every(name => fields?.[name])
  return (
    <FormFrame
      title={title}
      actions={<MoreMenu actions={[...menu, { text: '会员查询', onClick: openMemberSearch }]} />}
      foot={
        <div className="page-buttons">
          {foot}
          {saves.map(({ text, goOn }, place) => (
            <Button
              key={text}
              // While something is lacking none stands out, and a tap tells what.
              color={isComplete && place === saves.length - 1 ? 'primary' : 'default'}
              disabled={!fields || pending}
              onClick={() => fields && submit(() => save(fields, goOn))}
            >
              {text}
            </Button>
          ))}
        </div>
      }
    >
      {fields ? (
        <div className="form-sections">
          <BasicSection {...{ fields, change, wrong, types, needsPhone }} pointsLabel={look.pointsLabel}>
            <ChoiceButtons
              aria-label="会员等级"
              options={withCurrent(grades, fields.memberGrade, fields.memberGradeStr)}
              value={fields.memberGrade}
              onChange={chooseGrade}
            />
            {vocabulary.phase === 'failed' && (
              <Button size="small" onClick={vocabulary.load}>
                点击重试
              </Button>
            )}
          </BasicSection>
          <CardSection {...{ fields, change, wrong }} readCard={look.readCard} />
        </div>
      ) : (
        <MissingRecord loading={form} />
      )}
      {search && (
        <FoundMembers
          search={search}
          may={may}
          onExchange={id => void (id === fields?.id && form.load())}
          onClose={() => setSearch(undefined)}
        />
      )}
    </FormFrame>
  )
}

interface SectionProps {
  fields: MemberFields
  change(edited: Partial<MemberFields>): void
  wrong?: keyof MemberFields
}

/**
 * Holds no state. The choice of grade comes in as children, because its list and the retry after a
 * failure belong to `MemberForm`.
 */
function BasicSection(
  props: SectionProps & { types: MemberType[]; needsPhone: boolean; pointsLabel: string; children: ReactNode },
) {
  const { fields, change, wrong, types, needsPhone, pointsLabel, children: gradeChoice } = props
  const text = textFields(fields, change, wrong)
  // Found once and used both as the selected value and as the current option, so that the two
  // match.
  const type = typeOf(fields.departmentTag, types)
  // The select works with text: code 3 is offered as "3", and its `onChange` turns that back into
  // the number 3 for `departmentTag`.
  const typeOptions = types.map(({ code, name }) => ({ value: String(code), label: name }))
  return (
    <section className="card">
      <h2>基本信息</h2>
      {text('memberName', '姓名 *', { placeholder: '请输入姓名', maxLength: 50 })}
      {text('phoneNumber', needsPhone ? '联系电话 *' : '联系电话', { placeholder: '请输入联系电话', inputMode: 'tel' })}
      {text('memberNumber', '会员卡号 *', { placeholder: '请输入会员卡号', ...digitKeys })}
      {numberFields(fields, change)('accountScore', `${pointsLabel} *`, {
        ...uncut,
        className: wrong === 'accountScore' ? 'wrong' : '',
      })}
      <div className="field wide">
        <FieldLabel isWrong={wrong === 'memberGrade'}>会员等级 *</FieldLabel>
        {gradeChoice}
        <span className="soft">临时会员购买所有商品原价支付并且不享受积分</span>
      </div>
      <Field label="会员类型">
        <Select
          options={withCurrent(typeOptions, String(type.code), type.name)}
          value={String(type.code)}
          onChange={code => change({ departmentTag: Number(code) })}
        />
      </Field>
      <RegionField label="地区选择" value={fields.region} onChange={region => change({ region })} />
      {text('address', '详细地址', { placeholder: '请输入详细地址', maxLength: 50 })}
    </section>
  )
}

/**
 * The type of `readCard` does not depend on the record, so `never` fills the parameter. The
 * picture is one address in the fields but a list in `PictureList`: it is wrapped on the way in,
 * and an emptied list comes back as ''.
 */
function CardSection({ fields, change, wrong, readCard }: SectionProps & Pick<Props<never>, 'readCard'>) {
  const text = textFields(fields, change, wrong)
  const date = { placeholder: '如：20210808', ...digitKeys }
  return (
    <section className="card">
      <h2>身份证信息</h2>
      {readCard && (
        <Button block fill="outline" color="primary" onClick={readCard}>
          读取身份证
        </Button>
      )}
      {text('idCardNo', '身份证号', { placeholder: '请输入身份证号' })}
      {text('sex', '性别')}
      {text('nation', '民族')}
      {text('birthday', '出生日期', date)}
      {text('organ', '发证地址')}
      {text('startDate', '有效开始日期', date)}
      {text('endDate', '有效结束日期', date)}
      <div className="field">
        <span className="field-label">身份证照片</span>
        <PictureList
          intake={memberPicture}
          most={1}
          value={fields.idCardUrl ? [fields.idCardUrl] : []}
          onChange={([idCardUrl = '']) => change({ idCardUrl })}
        />
      </div>
    </section>
  )
}
