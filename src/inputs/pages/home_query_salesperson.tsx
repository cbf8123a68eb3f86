/*
 * Lists the salespeople of the enterprise whose id stands in the address, a card for each, under
 * the enterprise's name.
 */
import { getUrlParam } from '../../core/navigation/address'
import { $query } from '../../core/servers/server'
import { PagedList } from '../../ui/lists/PagedList'
import { useServerList } from '../../ui/lists/useServerList'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { Salesperson } from '../enterprise/Contacts'
import { getEnterprise, SALESPEOPLE } from '../queryService'
import type { SalespersonRecord } from '../records'

export default function Salespeople() {
  const enterpriseid = getUrlParam('enterpriseId') ?? ''
  // An empty id gives an empty record without a request, so the title falls back to '查农资'.
  const { answer: enterprise } = useAnswer(() => getEnterprise(enterpriseid))
  // `accepts` is false for an empty id, as there is no enterprise whose people could be listed.
  const list = useServerList<SalespersonRecord>(
    SALESPEOPLE,
    { enterpriseid },
    { via: $query, pageSize: 'all', accepts: () => enterpriseid !== '' },
  )
  return (
    <Page title={enterprise?.EnterpriseName || '查农资'}>
      <PagedList list={list} emptyText="没有更多了">
        {person => (
          <div className="card">
            <Salesperson person={person} />
          </div>
        )}
      </PagedList>
    </Page>
  )
}
