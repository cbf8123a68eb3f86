import { Button, InfiniteScroll } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { childIds } from '../account/menu'
import { open } from '../core/address'
import { host, useD2, useHostCallback } from '../core/host'
import { toThousands } from '../core/money'
import { confirm } from '../core/tell'
import { EmptyPicture } from '../ui/EmptyPicture'
import { Page } from '../ui/Page'
import { SearchLine } from '../ui/SearchLine'
import '../ui/PagedList.css'
import type { MemberRecord } from './records'
import { useSaleMembers } from './useSaleMembers'
import './SaleMemberPicker.css'

interface Props {
  /** Whether somebody unknown may buy. */
  anonymous: boolean
  /** Whether a buyer must have left a phone number. */
  needsPhone: boolean
  /** Takes the buyer, with the balance as display text. */
  onPick(buyer: MemberRecord): void
}

const WINDOW = 30

/** The page on which a sale finds its buyer. */
export function SaleMemberPicker({ anonymous, needsPhone, onPick }: Props) {
  const { members, text, phase, ...list } = useSaleMembers(anonymous)
  const [drawn, setDrawn] = useState(WINDOW)
  const [hasReader, setHasReader] = useState(useD2)

  function searchVip(typed: string) {
    list.search(typed)
    setDrawn(WINDOW)
  }

  function pick(member: MemberRecord) {
    if (needsPhone && !member.phoneNumber) confirm('该会员暂未填写手机号，请填写！')
    else onPick({ ...member, accountAmount: toThousands(member.accountAmount) })
  }

  useEffect(() => {
    if (hasReader) host()?.cvrRead?.()
  }, [])
  useHostCallback('onDeviceRecognizedByHS', answer => {
    const { code, name } = readCard(answer)
    if (code === '-1') setHasReader(false)
    if (code === '3' && name) searchVip(name)
  })

  return (
    <Page
      title="选择会员"
      actions={
        childIds('R_ERP_1008').includes('R_ERP_1008001') && (
          <Button fill="none" color="primary" onClick={() => open('ziliao_huiyuanguanli_add')}>
            新增会员
          </Button>
        )
      }
      head={
        <SearchLine
          placeholder={hasReader ? '姓名、手机号、卡号，或刷身份证' : '姓名、首字母、手机号、卡号'}
          value={text}
          onChange={searchVip}
        />
      }
    >
      <div>
        {phase === 'loaded' && members.length === 0 && <EmptyPicture text="没有找到会员" />}
        <ul className="paged-list">
          {members.slice(0, drawn).map(member => (
            <li key={member.id} className="card member">
              <button type="button" className="member-pick" onClick={() => pick(member)}>
                <MemberSummary member={member} />
              </button>
              {member.id && (
                <Button
                  fill="none"
                  size="small"
                  onClick={() => {
                    const { id, isBind, branchStoreId } = member
                    open('ziliao_huiyuanguanli_xq', { id, isBind, branchStoreId })
                  }}
                >
                  详情
                </Button>
              )}
            </li>
          ))}
        </ul>
        {phase === 'failed' && (
          <Button className="paged-list-retry" onClick={list.retry}>
            加载失败，点击重试
          </Button>
        )}
        <InfiniteScroll hasMore={drawn < members.length} loadMore={async () => setDrawn(drawn + WINDOW)}>
          {''}
        </InfiniteScroll>
      </div>
    </Page>
  )
}

function MemberSummary({ member }: { member: MemberRecord }) {
  if (!member.id) {
    return (
      <>
        <b>{member.memberName}</b>
        <span className="soft">不记名，按零售价</span>
      </>
    )
  }
  const owes = Number(member.accountAmount) < 0
  return (
    <>
      <b className="clip">{member.memberName}</b>
      <span className={owes ? 'price' : 'number'}>{toThousands(member.accountAmount)}</span>
      <span className="soft number">{member.phoneNumber || '未填写手机号'}</span>
      <span className="soft">{owes ? '欠款' : '余额'}</span>
    </>
  )
}

/** What the reader says: "3" for a card, "-1" when there is no reader. Anything else is nothing. */
function readCard(answer: string): { code?: string; name?: string } {
  try {
    const { code, data } = JSON.parse(answer)
    return { code: String(code), name: data?.name }
  } catch {
    return {}
  }
}
