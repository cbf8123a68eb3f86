import { Button, Tag } from 'antd-mobile'
import type { ReactNode } from 'react'
import type { May } from '../../account/branches'
import { open } from '../../core/address'
import { type Form, MissingRecord } from '../../ui/FormPage'
import { Page } from '../../ui/Page'
import { permits } from '../actions'
import type { MemberRecord } from '../records'
import './MemberDetail.css'

interface Props {
  /** The member as the server tells of him. */
  loaded: Form<MemberRecord>
  may: May
  /** His name, and the words beside it. */
  heading(member: MemberRecord): { name: string; tags: (string | null | undefined)[] }
  children(member: MemberRecord): ReactNode
}

/** The page of one member: who he is, the way to his form, and beneath it what the page tells of him. */
export function MemberDetail({ loaded, may, heading, children }: Props) {
  const member = loaded.fields
  const { name, tags = [] } = member ? heading(member) : {}
  function editMember({ id }: MemberRecord) {
    if (permits(may, 'edit')) open('ziliao_huiyuanguanli_edt', { id })
  }
  return (
    <Page
      title="会员详情"
      actions={
        member && (
          <Button fill="none" color="primary" onClick={() => editMember(member)}>
            编辑
          </Button>
        )
      }
    >
      {member ? (
        <>
          <h2 className="member-heading">
            {name}
            {[...new Set(tags)].filter(Boolean).map(tag => (
              <Tag key={tag} color="primary" fill="outline">
                {tag}
              </Tag>
            ))}
          </h2>
          {children(member)}
          <div className="member-end" />
        </>
      ) : (
        <MissingRecord form={loaded} />
      )}
    </Page>
  )
}

/** Names the cards beneath it; a control may stand at its right. */
export const Heading = ({ text, children }: { text: string; children?: ReactNode }) => (
  <h3 className="member-section">
    {text}
    {children}
  </h3>
)

/** A figure, and the way to the records behind it. */
export const WithLink = ({ text, onClick, children }: { text: string; onClick(): void; children?: ReactNode }) => (
  <>
    {children}
    <Button size="small" fill="none" color="primary" className="member-link" onClick={onClick}>
      {text}
    </Button>
  </>
)
