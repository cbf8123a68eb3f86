/*
 * Builds one member's page from the lists of line names in `kind`, so that the ways to him differ
 * in data and not in markup. `Facts` looks each name up in `facts`, calls it with the member and
 * fills empty values before `Details` gets the lines. Whatever is known of him is shown at once;
 * `loaded` comes in when nothing is known yet, or beneath the contact lines when loading has
 * failed.
 */
import { Tag } from 'antd-mobile'
import { type ReactNode, useState } from 'react'
import type { May } from '../../account/branches'
import { open } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { type Action, ActionButtons } from '../../ui/choices/ActionButtons'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import type { Loading } from '../../ui/useLoading'
import { permits } from '../actions'
import { type FactName, facts, type KnownMember, withLink } from './facts'
import type { DetailKind } from './kinds'
import './MemberDetail.css'

interface Props {
  kind: DetailKind
  /** As much of him as is known; that can be something before his record is `loaded`. */
  member?: KnownMember
  loaded: Loading
  typeName?: string
  may: May
  actions?: Action[]
  /** Stands last. */
  children?: ReactNode
}

/** The page of one member, with the way to his form. */
export function MemberDetail({ kind, member, loaded, typeName, may, actions, children }: Props) {
  const [isFolded, setFolded] = useState(true)
  // The hook above has to stay before this return: React needs the same hooks in the same order on
  // each render, with a member or without.
  if (!member)
    return (
      <Page title="会员详情">
        <MissingRecord loading={loaded} />
      </Page>
    )

  const { id, memberName, sex, memberGradeStr } = member
  // A grade and a type of the same name would give two tags with one key; the `Set` leaves one of
  // them, and the filter drops what is empty.
  const tags = [sex && (sex === '男' ? '♂' : '♀'), memberGradeStr, typeName]
  const editMember = () => permits(may, 'edit') && open('ziliao_huiyuanguanli_edt', { id })
  return (
    <Page title="会员详情" actions={<TitleButton onClick={() => void editMember()}>编辑</TitleButton>}>
      <h2 className="member-heading">
        {memberName}
        {[...new Set(tags)].filter(Boolean).map(tag => (
          <Tag key={tag} color="primary" fill="outline">
            {tag}
          </Tag>
        ))}
      </h2>
      <Facts names={kind.contact} member={member} />
      {loaded.phase === 'failed' && <MissingRecord loading={loaded} />}
      <Heading>{withLink('身份信息', isFolded ? '展开' : '收起', () => setFolded(!isFolded))}</Heading>
      {!isFolded && <Facts names={kind.identity} member={member} />}
      <Heading>统计信息</Heading>
      <Facts names={kind.figures} member={member} />
      {actions && (
        <div className="card">
          <ActionButtons actions={actions} />
        </div>
      )}
      {children}
    </Page>
  )
}

/**
 * An undefined, null, false or empty value reads "--", while a plain 0 stays 0, as a figure that
 * is known. A line that is `false` is passed on as it is.
 */
const Facts = ({ names, member }: { names: FactName[]; member: KnownMember }) => (
  <Details
    lines={names.map(name => facts[name](member)).map(line => line && [line[0], line[1] === 0 ? 0 : line[1] || '--'])}
  />
)

/** Names the cards beneath it. */
export const Heading = ({ children }: { children: ReactNode }) => <h2 className="group-heading">{children}</h2>
