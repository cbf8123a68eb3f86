/** What the stores have told of themselves, the registry of their licences, and stores that wait for their review. */
import type { StoreImage, StoreRecord } from '../../src/account/records'
import type { BusinessLicenseEntity, StoreRegistration } from '../../src/store/profile/records'
import { refuse } from '../refuse'
import { regionAt } from './regions'
import { BRANCH, HEAD, type Store } from './stores'
import type { User } from './users'
import type { Seed, World } from './world'

/**
 * Declaration merging: this adds the two lists to the `World` type, and `seed` below supplies
 * their first contents.
 */
declare module './world' {
  interface World {
    /** Name, phone and region are those of the `Store` with the same id. */
    storeProfiles: StoreRecord[]
    storeRegistrations: StoreRegistration[]
  }
}

/** A drawn stand-in for the photo of a paper or a place. */
export const paperPicture = (title: string) => `/demo/papers/${encodeURIComponent(title)}`

/**
 * A function rather than a shared constant, so each caller gets its own array. Object keys are
 * strings, hence the `Number` around the type.
 */
const pictures = (): StoreImage[] =>
  Object.entries({ 1: '农药经营许可证', 3: '营业执照', 4: '门店', 5: '仓库' }).map(([type, title]) => ({
    imageUrl: paperPicture(title),
    imageType: Number(type),
  }))

/**
 * Takes the year from the first four characters of the world's clock, so seeded licences stay
 * ahead of it. A clock in 2030 with 3 years ahead gives 2033-12-31 00:00:00.
 */
const endOfYear = (world: World, yearsAhead: number) => `${Number(world.now().slice(0, 4)) + yearsAhead}-12-31 00:00:00`

export const seed: Seed = {
  storeProfiles: world => {
    // Spread first in both profiles, so an entry written after it wins: the branch replaces
    // `businessLicenseName` this way. Name, phone, score and region are left out, because
    // `profileOf` takes them from the `Store`.
    const common = {
      businessLicenseName: '农药经许（浙）',
      pbLicenseExpirationDate: endOfYear(world, 3),
      businessScope: '农药',
      isLimited: false,
      isChainEnterprise: true,
      postalCode: 311116,
    }
    return [
      {
        ...common,
        id: HEAD,
        legalPersonName: '王春生',
        clinicNumber: 'ZS330110018',
        businessLicenseCode: '33011020018',
        enterpriseCreditCode: '92330110MA2DEMO018',
        address: '径山镇集镇路18号',
        longitude: 119.83,
        latitude: 30.37,
        storeSaleType: 3,
        chainEnterpriseType: 0,
        licensingLevel: '市级',
        employeesNumber: 4,
        qualityController: '李小燕',
        registerMoney: 300000,
        stockArea: 120,
        businessArea: 65.5,
        requestStoreImageList: pictures(),
      },
      {
        ...common,
        id: BRANCH,
        legalPersonName: '赵国平',
        businessLicenseName: '农药经许（苏）',
        businessLicenseCode: '32118320056',
        enterpriseCreditCode: '92321183MA2DEMO056',
        address: '茅山镇河东路56号',
        longitude: 119.27,
        latitude: 31.81,
        storeSaleType: 1,
        chainEnterpriseType: 1,
        superiorEnterprise: '春生农资店',
      },
    ]
  },
  storeRegistrations: world => [
    {
      id: 'registration-1',
      name: '横村惠农服务部',
      legalPersonName: '吴建华',
      contactInformation: '13900000021',
      businessLicenseCode: '33012220021',
      enterpriseCreditCode: '92330122MA2DEMO021',
      pbLicenseExpirationDate: endOfYear(world, 2),
      ...regionAt('86-330122102'),
      address: '桐庐县横村镇锦华路21号',
      storeSaleType: 1,
      requestStoreImageList: pictures(),
      reviewStatus: 1,
      reviewContent: '资料齐全，审核通过。',
    },
  ],
}

/** Whole, in a county whose town is not named, and of another province. */
const licences = [
  ['33012220088', '86-330122101', '桐庐丰收农资经营部', '陈永丰', '桐庐县富春江镇七里泷大街88号', '1'],
  ['33052120066', '86-330521', '德清绿野农资店', '沈绿萍', '德清县武康街道永安街66号', '0'],
  ['32108420033', '86-321084101', '高邮三垛农资门市', '周德宝', '高邮市三垛镇三阳路33号', '1'],
]

/**
 * Gives undefined for null or an unknown number, without refusing. The credit code is put together
 * from the licence number: 33012220088 has the first six digits 330122 and the last three 088,
 * which makes 92330122MA2DEMO088.
 */
export function licenceEntry(world: World, code: string | null): BusinessLicenseEntity | undefined {
  const licence = licences.find(([known]) => known === code)
  if (!licence) return undefined
  const [number, region, businessName, legalPerson, place, businessScope] = licence
  return {
    ...regionAt(region),
    businessName,
    legalPerson,
    place,
    businessScope,
    contactsPhone: `139${number.slice(-8)}`,
    creditCode: `92${number.slice(0, 6)}MA2DEMO${number.slice(-3)}`,
    expiryDate: endOfYear(world, 3),
  }
}

/**
 * The saved profile is spread first and the store's fields over it, so the `Store` wins wherever
 * both hold a value. A store with no saved profile still works, since spreading undefined adds
 * nothing. `regionAt` gets the last step of the region path: 86-33/86-3301/86-330110 gives
 * 86-330110.
 */
export const profileOf = (world: World, store: Store): StoreRecord => ({
  ...world.storeProfiles.find(({ id }) => id === store.id),
  id: store.id,
  name: store.storeName,
  contactInformation: store.contactInformation,
  score: store.score,
  ...regionAt(store.regionId.split('/').pop()!),
})

export function changeProfile(world: World, store: Store, changed: StoreRecord) {
  // `changed` needs to hold only what changes, as the rest comes from the current profile. The id
  // is put last, so a caller cannot move the profile to another store.
  const profile = { ...profileOf(world, store), ...changed, id: store.id }
  // `ownFields` is evaluated before `Object.assign` writes, so a refusal over a missing name,
  // phone or region leaves both the store and its profile as they were.
  Object.assign(store, ownFields(profile))
  world.storeProfiles = [...world.storeProfiles.filter(({ id }) => id !== store.id), profile]
}

/** Opens a store for a user who has none, with its first warehouse. The same id again is the same store. */
export function openStore(world: World, user: User, profile: StoreRecord) {
  const id = profile.id || refuse('缺少门店编号')
  // A user who already has this very id gets past both checks and only has the profile changed.
  if (user.storeId && user.storeId !== id) refuse('该账号已有门店')
  if (!user.storeId) {
    if (world.stores.some(store => store.id === id)) refuse('门店编号已存在')
    // The argument is built before the push, so a refusal from `ownFields` leaves no store, no
    // warehouse and no `storeId` behind.
    world.stores.push({ id, ...ownFields(profile), moneyScore: 1, score: 0, subscriptionRatio: 100, reminderDays: 30 })
    world.warehouses.push({ id: world.newId('ck-'), storeId: id, warehouseName: '默认', isDefault: true })
    user.storeId = id
  }
  // Runs for new and existing stores alike. For a new one it saves the full profile, of which the
  // store itself holds only three fields.
  changeProfile(world, world.stores.find(store => store.id === id)!, profile)
}

/**
 * Uses `||`, so an empty text is refused just like a missing one. It is also the one place that
 * maps `name` to `storeName`.
 */
const ownFields = ({ name, contactInformation, regionId }: StoreRecord) => ({
  storeName: name || refuse('门店名称不能为空'),
  contactInformation: contactInformation || refuse('联系方式不能为空'),
  regionId: regionId || refuse('请选择门店地区'),
})

/** Takes a registration, or puts it in the place of the one with its id; either way it waits for its review. */
export function register(world: World, registration: StoreRegistration) {
  const { id, businessLicenseCode: code } = registration
  // Leaves out the entry with the same id, so sending a registration again does not clash with its
  // own licence number.
  const others = world.storeRegistrations.filter(other => other.id !== id)
  // Status 1 locks an entry: the seeded registration-1 can no longer be replaced.
  if (world.storeRegistrations.some(known => known.id === id && known.reviewStatus === 1)) refuse('已审核，不能修改')
  // An entry without a licence number skips this check, so several of them can wait side by side.
  if (code && others.some(other => other.businessLicenseCode === code)) refuse('该许可证号已提交注册，请查询后修改')
  // `$&` puts the matched text back: StoreInfo/a.jpg becomes /demo/bucket/erp/StoreInfo/a.jpg. The
  // result no longer starts with StoreInfo/, so sending it again changes nothing.
  const requestStoreImageList = registration.requestStoreImageList?.map(picture => ({
    ...picture,
    imageUrl: picture.imageUrl.replace(/^StoreInfo\//, '/demo/bucket/erp/$&'),
  }))
  // `reviewStatus` comes after the spread, so whatever status the caller sends is overwritten with
  // 0. A replaced entry moves to the end of the list.
  world.storeRegistrations = [...others, { ...registration, requestStoreImageList, reviewStatus: 0 }]
}
