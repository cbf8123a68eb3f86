/*
 * Draws members for the lists that show them, as a table or as cards, from one set of figures that
 * the caller picks by title. The titles are both the labels and the keys by which a figure is
 * computed, so the two layouts show the same values. PagedList gets the table, unless the rows
 * stand in a window, and the card as its child. Opening a row leads to the member's detail, and a
 * button offers further actions where the caller supplies some.
 */
import { Tag } from 'antd-mobile'
import type { ReactNode } from 'react'
import { decimal, toThousands } from '../../core/values/money'
import { Balance } from '../../ui/Balance'
import { RowButton } from '../../ui/buttons'
import type { Action } from '../../ui/choices/ActionButtons'
import { offerActions } from '../../ui/choices/pickAction'
import type { ListPages } from '../../ui/lists/listPages'
import { PagedList } from '../../ui/lists/PagedList'
import type { Table } from '../../ui/lists/Rows'
import { useSubmit } from '../../ui/submit'
import { openMemberDetail } from '../actions'
import { nameAndPhone } from '../buyer'
import type { MemberRecord } from '../records'

/**
 * A new entry here becomes a title that callers may pass, since Figure is taken from the keys.
 * Missing points show as 0, and a credit balance is marked as owed when it is above 0, not at 0
 * itself.
 */
const figureTexts = {
  积分: member => member.accountScore ?? 0,
  消费金额: member => toThousands(member.totalConsumptionAmount),
  余额: member => <Balance amount={member.accountAmount} />,
  赊账额度: member => toThousands(member.creditAmount),
  赊账余额: ({ haveCreditAmount: owed }) => <Balance amount={owed} isOwed={decimal(owed).gt(0)} />,
} satisfies Record<string, (member: MemberRecord) => ReactNode>

type Figure = keyof typeof figureTexts

/**
 * The order counts: the last title gets the prominent place on a card.
 */
export const creditFigures: Figure[] = ['积分', '消费金额', '赊账额度', '赊账余额']

interface Props {
  list: ListPages<MemberRecord>
  figures: Figure[]
  /**
   * Goes to PagedList as a condition on rows already loaded; it does not change what the server is
   * asked.
   */
  only?(member: MemberRecord): boolean
  /** It stands in a window, which has no room for a table. */
  isInWindow?: boolean
  /** What a row offers beside its detail. */
  actions?(member: MemberRecord): Action[]
}

const chainTag = (member: MemberRecord) => <Tag fill="outline">{member.isBrachStore ? '分店' : '总店'}</Tag>

/** The rows of every list of members; a tap opens the detail. */
export function MemberRows({ list, figures, only, isInWindow, actions }: Props) {
  const { submit } = useSubmit()
  // What he has or owes is compared from row to row.
  const leading = figures[figures.length - 1]
  // With creditFigures, 赊账余额 stands beside the name and the other three go to the bottom line. The
  // list must not be empty, or a card would look up a figure without a title.
  const others = figures.slice(0, -1)
  const labelled = (title: Figure, member: MemberRecord) => (
    <span key={title}>
      {title}：{figureTexts[title](member)}
    </span>
  )
  const nameOf = (member: MemberRecord) => (
    <>
      <b>{member.memberName}</b> {chainTag(member)}
    </>
  )
  // The actions are built for the member when the button is tapped, and offered under his name and
  // phone. Without the actions prop there is no button, and the table drops its column as well.
  const control = (member: MemberRecord) =>
    actions && (
      <RowButton
        text="操作"
        aria-label={`操作${member.memberName ?? ''}`}
        onClick={() => submit(() => offerActions(nameAndPhone(member), actions(member)))}
      />
    )
  // Here the figures keep the order in which the caller gave them, with the leading one last.
  const table: Table<MemberRecord> = {
    onOpen: openMemberDetail,
    columns: [
      { title: '会员姓名', cell: nameOf },
      { title: '会员卡号', cell: member => member.memberNumber },
      { title: '联系电话', cell: member => member.phoneNumber },
      ...figures.map(title => ({ title, cell: figureTexts[title], isFigure: true })),
      ...(actions ? [{ title: '', cell: control, isFigure: true }] : []),
    ],
  }
  return (
    <PagedList list={list} only={only} idOf={member => member.id} table={isInWindow ? undefined : table}>
      {member => (
        <div className="card lines opens" onClick={() => openMemberDetail(member)}>
          <div className="ends">
            <span>{nameOf(member)}</span>
            {labelled(leading, member)}
          </div>
          <div className="facts-line soft number">
            <span>会员卡号：{member.memberNumber}</span>
            <span>联系电话：{member.phoneNumber}</span>
          </div>
          <div className="ends soft number">
            <span className="facts-line">{others.map(title => labelled(title, member))}</span>
            {control(member)}
          </div>
        </div>
      )}
    </PagedList>
  )
}
