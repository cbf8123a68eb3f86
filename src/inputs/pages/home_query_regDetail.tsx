/*
 * Fetches an enterprise by the id in the address and shows the title and facts of its licence, or
 * the loading state until there is a record.
 */
import { Facts } from '../../agronomy/Chapter'
import { getUrlParam } from '../../core/navigation/address'
import { now } from '../../core/values/time'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { licenceOf } from '../enterprise/enterprise'
import { getEnterprise } from '../queryService'
import { Reading } from '../Reading'

/** An enterprise's licence to make pesticides, or to trade in them. */
export default function Licence() {
  const { answer, ...loading } = useAnswer(() => getEnterprise(getUrlParam('enterpriseId') ?? ''))
  // This also runs before the answer arrives, so the helper has to accept an empty record; its
  // title is used only once there is a real one. The current time is handed in anew at each
  // render.
  const { title, facts } = licenceOf(answer ?? {}, now())
  return (
    <Page title={answer ? title : '许可证'}>
      {answer ? (
        <Reading>
          <div className="card">
            <Facts facts={facts} empty="--" />
          </div>
        </Reading>
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
