/*
 * Shows the registration of one input, with sections that depend on its kind and on whether its
 * holder is known. The address supplies the id and the kind; only when both are usable is the
 * record requested. A table entry for the kind then tells how to read the name, the holder and the
 * facts, so the layout itself hardly needs to tell kinds apart. Pesticides alone add the label,
 * the ingredients, the uses and the remedies.
 */
import { Chapter, Facts } from '../../agronomy/Chapter'
import { Remedies } from '../../agronomy/Remedies'
import { getUrlParam, open } from '../../core/navigation/address'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { Contacts, type Line } from '../enterprise/Contacts'
import { getDetails, report } from '../queryService'
import { Link, Reading, Section } from '../Reading'
import type { InputKind } from '../records'
import { kinds, type Registration } from '../registration/kinds'
import { tagInfoOf } from '../registration/label'
import { Ingredients, Uses } from '../registration/tables'
import { SectionTabs } from '../SectionTabs'

export default function RegistrationPage() {
  const id = getUrlParam('id')
  // The parameter is compared with the table's own keys, so an unknown word gives undefined. A
  // plain lookup would also accept inherited names such as "toString".
  const kind = (Object.keys(kinds) as InputKind[]).find(known => known === getUrlParam('searchType'))
  // The request lives in a component of its own, so its hook runs only with a valid id and kind.
  if (id && kind) return <Detail id={id} kind={kind} />
  return (
    <Page title="查农资">
      <EmptyPicture />
    </Page>
  )
}

/** One pesticide, fertiliser or seed variety, with its holder's contacts. */
function Detail({ id, kind }: { id: string; kind: InputKind }) {
  const { answer: record, ...loading } = useAnswer(() => getDetails<Registration>(id, kind))
  // Until there is a record, the title tells waiting from failure, and the code below may take the
  // record as present.
  if (!record)
    return (
      <Page title={loading.phase === 'failed' ? '查农资' : '加载中...'}>
        <MissingRecord loading={loading} />
      </Page>
    )

  // Everything that differs by kind comes from this entry, including the number that ends the
  // names of the reported events.
  const { eventNumber, nameOf, holderIdOf, holder, facts } = kinds[kind]
  // An empty holder id switches off three things together: the link on the holder's name, the
  // contacts and their tab.
  const enterpriseId = holderIdOf(record)
  const isPesticide = kind === 'pesticide'

  // The name is only reported; the page that opens is chosen by the id.
  function toEnterprise(name: unknown) {
    report(`e_btn_details_Certificateholder${eventNumber}`, { CertificateHoder: name })
    open('home_query_enterprise', { enterpriseId })
  }
  const holderLink = (name?: string | null) => <Link onClick={() => toEnterprise(name)}>{name}</Link>
  const reportCall = (line: Line) => report(`e_btn_call_${line}Phone${eventNumber}`)

  // These conditions repeat those of the sections below and must change with them, or a tab would
  // name a section that is not there. A pesticide with a known holder gets three tabs, a
  // fertiliser without one just the first.
  const titles = ['登记证', ...(enterpriseId ? ['联系企业'] : []), ...(isPesticide ? ['推荐用药'] : [])]
  // Among the facts, the row whose label equals the kind's holder label becomes a link if there is
  // an id to open. A single contact number is wrapped in a list, and a missing one gives an empty
  // list.
  return (
    <Page title={nameOf(record) || '查农资'} head={<SectionTabs titles={titles} />}>
      <Reading>
        <Section title="登记证">
          <div className="card chapter">
            <p className="soft">{record.Visits ?? 0}次浏览</p>
            <Facts
              empty="--"
              facts={facts(record).map(([label, value]) => [
                label,
                label === holder && enterpriseId ? holderLink(value) : value,
              ])}
            />
          </div>
          {isPesticide && (
            <>
              <Chapter
                title="电子标签"
                link={{ text: '查看标签', go: () => open('home_query_tagInfo', { tagInfo: tagInfoOf(record) }) }}
              >
                <span className="soft">使用技术要求、注意事项、中毒急救措施</span>
              </Chapter>
              <Chapter title="有效成分信息">
                <Ingredients pesticide={record} />
              </Chapter>
              <Chapter title="制剂用药量信息">
                <Uses pesticide={record} />
              </Chapter>
            </>
          )}
        </Section>
        {enterpriseId && (
          <Contacts enterpriseId={enterpriseId} phones={record.Contact ? [record.Contact] : []} onCall={reportCall} />
        )}
        {isPesticide && (
          <Section title="推荐用药">
            <Remedies url="/api/plantDiseases/agricultural/goods" against={{ PD: record.RegisterNumber }} />
          </Section>
        )}
      </Reading>
    </Page>
  )
}
