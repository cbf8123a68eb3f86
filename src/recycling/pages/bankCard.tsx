/*
 * Lists the store's bank cards with masked numbers, marks the default one and opens the details on
 * a click. Adding and editing lead to the same form, which tells them apart by the `id` in the
 * address. Deleting a card and making it the default run through `changeCard`, which is handed the
 * question to ask and the list's `reload`.
 */
import { Tag } from 'antd-mobile'
import { open } from '../../core/navigation/address'
import { words } from '../../core/values/words'
import { TitleButton } from '../../ui/buttons'
import type { Action } from '../../ui/choices/ActionButtons'
import { PagedList } from '../../ui/lists/PagedList'
import { RowActions } from '../../ui/lists/RowActions'
import { listMessages, useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { maskedNumber } from '../cards/card'
import { changeCard } from '../cards/cardWork'
import type { BankCardRecord } from '../records'

/** The store's cards. */
export default function BankCards() {
  // The query is empty: the list has no filter.
  const list = useServerList<BankCardRecord>('/Api/SWBankCard/GetList', {}, listMessages)
  // Built anew for each card, so every action holds the card of its own row. The first button says
  // 解绑, while its question and its request speak of deletion.
  const actionsOf = (card: BankCardRecord): Action[] => [
    { text: '解绑', run: () => changeCard(card, 'Delete', '删除', '确认删除？', list.reload) },
    { text: '编辑', run: () => open('bankCardAdd', { id: card.id }) },
    {
      text: '设置默认',
      run: () => changeCard(card, 'SetIsDefault', '设置', '确认设置该卡号为默认卡号？', list.reload),
    },
  ]
  // Opened without an `id`, the form begins a new card.
  return (
    <Page title="银行卡" actions={<TitleButton onClick={() => open('bankCardAdd')}>新增</TitleButton>}>
      <PagedList list={list}>
        {card => (
          <div className="card ends opens" onClick={() => open('bankCardDetail', { id: card.id })}>
            <div>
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
            </div>
            <RowActions subject={words`${card.bankName} ${maskedNumber(card)}`} actions={actionsOf(card)} />
          </div>
        )}
      </PagedList>
    </Page>
  )
}
