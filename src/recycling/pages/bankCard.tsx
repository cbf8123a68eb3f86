import { Tag } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { TitleButton } from '../../ui/buttons'
import { ActionRow, type RowAction } from '../../ui/lists/ActionRow'
import { PagedList } from '../../ui/lists/PagedList'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { maskedNumber } from '../cards/card'
import { changeCard } from '../cards/cardWork'
import type { BankCardRecord } from '../records'

/** The store's cards. */
export default function BankCards() {
  const list = useServerList<BankCardRecord>('/Api/SWBankCard/GetList', {}, listMessages)
  const actionsOf = (card: BankCardRecord): RowAction[] => [
    { text: '解绑', color: 'danger', onClick: () => changeCard(card, 'Delete', '删除', '确认删除？', list.reload) },
    { text: '编辑', color: 'weak', onClick: () => open('bankCardAdd', { id: card.id }) },
    {
      text: '设置默认',
      color: 'primary',
      onClick: () => changeCard(card, 'SetIsDefault', '设置', '确认设置该卡号为默认卡号？', list.reload),
    },
  ]
  return (
    <Page title="银行卡" actions={<TitleButton onClick={() => open('bankCardAdd')}>新增</TitleButton>}>
      <PagedList list={list}>
        {card => (
          <ActionRow actions={actionsOf(card)} onOpen={() => open('bankCardDetail', { id: card.id })}>
            <div>
              <b>{card.bankName}</b>{' '}
              {card.isDefault && (
                <Tag fill="outline" color="primary">
                  默认
                </Tag>
              )}
            </div>
            <div className="number">{maskedNumber(card)}</div>
            <div className="soft">{card.cardName}</div>
          </ActionRow>
        )}
      </PagedList>
    </Page>
  )
}
