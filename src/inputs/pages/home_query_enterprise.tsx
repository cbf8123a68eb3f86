/*
 * Presents one enterprise through two independent requests, one for its profile and one for its
 * products. Both take the id from the address and have defaults, so the page is drawn at once and
 * fills in as the answers arrive. Each request has its own failure state and retry button, so one
 * can fail while the other is shown. From here the reader can go on to the licence or to the
 * details of a product.
 */
import { Chapter, Facts } from '../../agronomy/Chapter'
import { getUrlParam, open } from '../../core/navigation/address'
import { $query } from '../../core/servers/server'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { Contacts } from '../enterprise/Contacts'
import { EnterpriseHead } from '../enterprise/EnterpriseHead'
import { phonesOf } from '../enterprise/enterprise'
import { getEnterprise, querying } from '../queryService'
import { Link, Reading, Section } from '../Reading'
import type { EnterpriseProduct } from '../records'
import { SectionTabs } from '../SectionTabs'
import { searches } from '../search/forms'

async function getProducts(enterpriseId: string) {
  // Without an id no request is made and the list is simply empty.
  if (!enterpriseId) return []
  return (
    (await querying($query<EnterpriseProduct[]>({ url: '/get_by_enternameId', data: { enterpriseId } }))).data ?? []
  )
}

/**
 * The product carries the display name of its type, while the detail page expects a kind, so the
 * name is looked up among the searches. A type that matches none leaves the search type undefined,
 * and the detail page accepts only the kinds it knows.
 */
const toProductDetail = ({ Id, ProductType }: EnterpriseProduct) =>
  open('home_query_detail', { id: Id, searchType: searches.find(({ name }) => name === ProductType)?.kind })

/** A maker or a store: who it is, what it has registered, and whom to call. */
export default function EnterprisePage() {
  // A missing parameter becomes an empty string, so the calls below have text to work with in
  // either case.
  const enterpriseId = getUrlParam('enterpriseId') ?? ''
  // The empty record lets the fields be read before an answer is there; each then falls back, for
  // example to a general title or to 0 visits.
  const { answer: enterprise = {}, phase, load } = useAnswer(() => getEnterprise(enterpriseId))
  // The rest of this answer keeps a name of its own, since its phase and its load must not be
  // mixed up with those of the profile.
  const { answer: products = [], ...loadingProducts } = useAnswer(() => getProducts(enterpriseId))
  const { EnterpriseName, EnterpriseType, Visits, License, Address } = enterprise
  // Built at each render but placed only if there is a licence number, so the link never appears
  // without text.
  const licence = <Link onClick={() => open('home_query_regDetail', { enterpriseId })}>{License}</Link>

  // The head with name and tags waits for a name, whereas the section tabs are there from the
  // start. A product shows the first filled field of two for its name and likewise for its number,
  // as either may be empty.
  return (
    <Page
      title={EnterpriseName || '查农资'}
      head={
        <>
          {EnterpriseName && (
            <EnterpriseHead name={EnterpriseName} tags={['认证企业', ...(EnterpriseType ?? [])]}>
              {Visits ?? 0}次浏览
            </EnterpriseHead>
          )}
          <SectionTabs titles={['企业简介', '登记产品', '联系企业']} endChoosesLast />
        </>
      }
    >
      <Reading>
        <Section title="企业简介">
          <Chapter title="企业简介">
            {License && <Facts facts={[['生产许可证', licence]]} />}
            <Facts
              empty="--"
              facts={[
                ['企业地址', Address],
                ['公司官网', ''],
                ['公司简介', ''],
              ]}
            />
            {phase === 'failed' && <RetryButton onClick={load} />}
          </Chapter>
        </Section>
        <Section title="登记产品">
          <Chapter title="登记产品" link={{ text: '立即更新', go: load }}>
            {loadingProducts.phase === 'failed' ? (
              <RetryButton onClick={loadingProducts.load} />
            ) : (
              <p className="soft">共有{products.length}个登记产品</p>
            )}
            {products.map((product, place) => (
              <div
                key={place}
                className="ends opens input-row enterprise-product"
                onClick={() => toProductDetail(product)}
              >
                <span>{product.Name || product.PesticideName}</span>
                <span className="soft number">{product.RegistrationNumber || product.RegistrationNo}</span>
              </div>
            ))}
          </Chapter>
        </Section>
        <Contacts enterpriseId={enterpriseId} phones={phonesOf(enterprise)} />
      </Reading>
    </Page>
  )
}
