/*
 * Shows the store's profile for reading and leads to the page that edits it. Loading also renews
 * the kept address: the old one goes first, and the one from the fresh record takes its place.
 * Going back removes it again, whereas the edit button leaves it in place.
 */
import { Button } from 'antd-mobile'
import { isChainHead } from '../../account/branches'
import type { StoreRecord } from '../../account/records'
import { open, replace } from '../../core/navigation/address'
import { words, yesNo } from '../../core/values/words'
import { Details } from '../../ui/Details'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { PlaceMap } from '../../ui/PlaceMap'
import { enlarge } from '../../ui/pictures/enlarge'
import { useAnswer } from '../../ui/useAnswer'
import { forgetAddress, keepAddress } from '../profile/addressKey'
import { chainLines } from '../profile/chainLines'
import { pictureGroups, postalCodeOf, saleTypeNames, scopeName } from '../profile/form'
import { getStore } from '../profile/profileWork'
import './mendianxinxi.css'
import { Thumbnail } from '../../ui/pictures/Thumbnail'

/** The store's profile, to be read. */
export default function StoreInformation() {
  // The old address is removed before the request, so a failed load leaves none behind rather than
  // one that may no longer fit the store. Keeping the new one needs the record and therefore has
  // to wait for the answer.
  const record = useAnswer(async () => {
    forgetAddress()
    const store = await getStore()
    keepAddress(store)
    return store
  })
  // Runs for the page's own way back only; the edit button opens its page without passing through
  // here.
  function leave() {
    forgetAddress()
    replace('wodexinxi')
  }
  return (
    <Page
      title="门店信息"
      onBack={leave}
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => open('mendianziliaoxiugai', { edit: 1 })}>
            编 辑
          </Button>
        </div>
      }
    >
      {record.answer ? <Profile store={record.answer} /> : <MissingRecord loading={record} />}
    </Page>
  )
}

/**
 * Gaps in the record are filled while rendering: a missing sale type is looked up as 0, and a
 * missing score shows as 0. Empty region names are dropped before joining, so a store without a
 * county reads "province / city / town" with no double slash. Pictures are sorted into groups by
 * `imageType`: from types 1, 2, 1 the group of type 1 gets the first and third address, in that
 * order. A record without an image list still shows every group.
 */
const Profile = ({ store }: { store: StoreRecord }) => (
  <>
    <Details
      lines={[
        ['农药经营许可证号', words`${store.businessLicenseName}${store.businessLicenseCode}`],
        ['统一社会信用代码', store.enterpriseCreditCode],
        ['法人代表', store.legalPersonName],
        ['联系方式', store.contactInformation],
        ['门店名称', store.name],
        ['门店类型', saleTypeNames[store.storeSaleType ?? 0]],
        ['经营范围', scopeName(store.isLimited)],
        ['经营类目', store.businessScope],
        ['经营许可证到期时间', store.pbLicenseExpirationDateDisplay],
        ['本店积分', store.score ?? 0],
        [
          '门店地址',
          [store.provinceName, store.cityName, store.countyName, store.townName].filter(Boolean).join(' / '),
        ],
        ['详细地址', store.address],
      ]}
    />
    <div className="card store-map">
      <PlaceMap position={store} text={store.address} zoom={12} />
    </div>
    <Details
      lines={[
        ['传真', store.faxNumber],
        ['授牌级别', store.licensingLevel],
        ['互联网经营门店', yesNo(store.isIntelnet)],
        ['经营平台', store.businessPlatform],
        ...chainLines(store, isChainHead()),
        ['上级企业名称', store.superiorEnterprise],
        ['员工数量', store.employeesNumber],
        ['质量管理人', store.qualityController],
        ['注册资金', store.registerMoney],
        ['仓库面积', store.stockArea],
        ['经营面积', store.businessArea],
        ['邮政编码', postalCodeOf(store)],
        ['企业邮箱', store.email],
        ['法人邮箱', store.legalPersonEmail],
        ['法人身份证号', store.legalPersonIDNumber],
        ['备注', store.remark],
      ]}
    />
    <div className="card store-pictures">
      {pictureGroups.map(({ title, imageType }) => (
        <Pictures
          key={imageType}
          title={imageType === 1 ? '经营许可证图片' : title}
          images={(store.requestStoreImageList ?? []).flatMap(one => (one.imageType === imageType ? one.imageUrl : []))}
        />
      ))}
    </div>
  </>
)

/**
 * `enlarge` gets the whole group and the place counted from 0, while the name counts from 1: the
 * second picture opens at place 1 and is called title plus "2". Addresses serve as keys, so they
 * should differ within a group. An empty group keeps its title and says so.
 */
const Pictures = ({ title, images }: { title: string; images: string[] }) => (
  <section aria-label={title}>
    <div className="soft">{title}</div>
    {images.map((address, place) => (
      <Thumbnail key={address} address={address} name={`${title}${place + 1}`} onOpen={() => enlarge(images, place)} />
    ))}
    {images.length === 0 && '无'}
  </section>
)
