/** How every world begins: a chain head and a branch, their people, warehouses, goods and partners. */
import { AddDays, dateText, now } from '../src/core/time'
import { baseCounts } from '../src/goods/levels'
import type { GoodsRecord } from '../src/goods/records'
import { catalogue, detailTypes } from './catalogue'
import { menu } from './menu'
import type { Batch, Member, Store, Supplier, User, Warehouse } from './world'

/**
 * The warehouses, users and partners below refer to the stores by these ids, and the branch names
 * the head by `headStoreId`.
 */
const HEAD = 'store-1'
const BRANCH = 'store-2'

/**
 * Makes new records on each call. The members and suppliers are constants of this module and are
 * copied, because sales change a member's balance in place and would otherwise carry it into the
 * next world.
 */
export function seed() {
  // Each row of the catalogue gets a block of ten ids: the first starts at 1000, the second at
  // 1010, and the levels count up from there. A row put in between shifts the ids of all rows
  // after it.
  const goods = catalogue.flatMap((row, index) => levelsOf(row, 1000 + index * 10))
  // The order matters: `batchesOf` takes these four by position, as shop, street, cold room and
  // branch.
  const warehouses: Warehouse[] = [
    { id: 'ck-1', storeId: HEAD, warehouseName: '门店仓', isDefault: true },
    { id: 'ck-2', storeId: HEAD, warehouseName: '东街仓库', isDefault: false },
    { id: 'ck-3', storeId: HEAD, warehouseName: '冷藏间', isDefault: false },
    { id: 'ck-4', storeId: BRANCH, warehouseName: '默认', isDefault: true },
  ]
  return {
    users: [
      { id: 'user-1', userName: '王春生', phone: '13800000001', password: 'demo1234', storeId: HEAD, isAdmin: true },
      {
        id: 'user-2',
        userName: '李小燕',
        phone: '13800000002',
        password: 'demo1234',
        storeId: HEAD,
        isAdmin: false,
        rights: ['R_ERP_1005001', 'R_ERP_1005003', 'R_ERP_1007001', 'R_ERP_1007002', 'R_ERP_1008001'],
      },
      { id: 'user-3', userName: '赵国平', phone: '13800000003', password: 'demo1234', storeId: BRANCH, isAdmin: true },
    ] as User[],
    stores: [
      {
        id: HEAD,
        storeName: '春生农资店',
        contactInformation: '0571-88001234',
        regionId: '86-33/86-3301/86-330110',
        moneyScore: 1,
        reminderDays: 30,
      },
      {
        id: BRANCH,
        storeName: '春生农资店河东分店',
        contactInformation: '0571-88005678',
        regionId: '86-33/86-3301/86-330110',
        headStoreId: HEAD,
        moneyScore: 1,
        reminderDays: 30,
      },
    ] as Store[],
    menu,
    warehouses,
    goods,
    /** Smallest stock of a goods level before the shop is warned. */
    minNumbers: new Map<string, number>(),
    batches: goods.flatMap((record, index) => batchesOf(record, index, warehouses)),
    members: members.map(member => ({ ...member })),
    suppliers: suppliers.map(supplier => ({ ...supplier })),
  }
}

/** A row of the catalogue as the records of its package levels. */
function levelsOf(row: (typeof catalogue)[number], firstId: number): GoodsRecord[] {
  // Levels are written from the smallest package up, each with the number of packages of the level
  // below. '瓶/箱*20' becomes 瓶 with 1, as it has no number, and 箱 with 20.
  const units = row.levels.split('/').map(level => level.split('*'))
  const conversions = units.map(([, conversion]) => Number(conversion ?? 1))
  const counts = baseCounts(conversions)
  const levels = units.map(([packageUnit], index): GoodsRecord => {
    // Scales a price of the smallest package to this level and rounds it to the fen: 3.5 at a
    // count of 20 gives 70. Rounding also removes the tail of binary fractions, as in 0.1 × 3.
    const times = (price: number) => Math.round(price * counts[index] * 100) / 100
    const retailPrice = times(row.retail)
    // `baseGoodsId` is the same on all levels of a row and ties them together. The member and
    // trade prices follow from the rounded retail price: 20 gives 19 and 17, which fit the
    // discounts of 9.5 and 8.5. The barcode has 13 digits as long as there are fewer than ten
    // initials; goods 1010 with three initials get 6900101030001 on their second level.
    return {
      id: String(firstId + index),
      baseGoodsId: String(firstId),
      packageLevel: index + 1,
      packageUnit,
      specBigQuantity: conversions[index],
      baseGoodsCount: counts[index],
      convertScale: 1,
      goodsName: row.name,
      firstLetter: row.initials,
      goodsCode: row.flags?.includes('noBarcode')
        ? ''
        : `69${String(firstId).padStart(6, '0')}${row.initials.length}${String(index).padStart(4, '0')}`,
      goodsQrCode: null,
      goodsGuidCode: `guid-${firstId + index}`,
      specMetering: row.content,
      specUnit: row.contentUnit,
      costPrice: times(row.cost),
      costPriceDynamic: times(row.cost),
      retailPrice,
      memberPrice: Math.round(retailPrice * 95) / 100,
      memberDiscount: 9.5,
      tradePrice: Math.round(retailPrice * 85) / 100,
      tradeDiscount: 8.5,
      deposit: 0,
      state: row.flags?.includes('offShelf') ? 2 : 1,
      isScore: true,
      isLimit: row.flags?.includes('restricted') ?? false,
      isEnable: row.flags?.includes('banned') ?? false,
      isDesignated: false,
      isZeroPriceGoods: false,
      registerNumber: row.registration ?? '',
      registerName: row.name,
      manufacturerId: `maker-${row.maker}`,
      manufacturerName: row.maker,
      goodsType: row.type,
      goodsCategoryCode: detailTypes.find(type => type.label === row.category)?.value,
      goodsCategoryName: row.category,
      goodsClassLabel: row.tag ?? '',
      maxImgUrl: null,
      maxImgUrlStr: null,
      minImgUrl: null,
      expirationDays: row.type === 3 ? 365 : 730,
    }
  })
  // Comes after all levels are built, since the text of a level names the package of the one
  // below. The records are changed in place.
  describeLevels(levels)
  return levels
}

/** Writes the content of each level as records show it: "20.00克/瓶" and "20.00克/瓶*20瓶/箱". */
export function describeLevels(levels: GoodsRecord[]) {
  // The first level must be the smallest package, and the list may not be empty, as its first
  // record is read at once.
  const [{ specMetering, specUnit, packageUnit }] = levels
  const smallest = `${Number(specMetering).toFixed(2)}${specUnit}/${packageUnit}`
  levels.forEach((level, index) => {
    // For the first level the index 0 is falsy, so it keeps the short text. A higher level names
    // only its own step: with 瓶, 盒*10 and 箱*4, the third reads "20.00克/瓶*4盒/箱" and leaves out the
    // 10.
    const conversion = index && `${level.specBigQuantity}${levels[index - 1].packageUnit}/${level.packageUnit}`
    level.specPackage = conversion ? `${smallest}*${conversion}` : smallest
    level.specifications = level.specPackage
  })
}

/** Most goods lie in the shop's own warehouse, some in the others; a few levels are empty. */
function batchesOf(record: GoodsRecord, index: number, [shop, street, cold, branch]: Warehouse[]): Batch[] {
  // The index counts levels over the whole catalogue, not rows. The levels at 16, 33, 50 and so on
  // start without stock.
  if (index % 17 === 16) return []
  // Larger packages are stocked in smaller numbers. There are counts for five levels; a sixth
  // would need one more here.
  const count = [60, 24, 8, 4, 2][record.packageLevel - 1]
  // Dates count from the day the world is made, so goods with 12 days left fall within the 30
  // reminder days of the stores whenever that is.
  const today = now()
  // Every ninth level is close to its end, so that the reminder has something to say.
  const daysLeft = index % 9 === 8 ? 12 : 400 + (index % 5) * 60
  // The share is taken of the shop's count: half of 24 pieces puts 12 into the other warehouse,
  // and at least one piece is always laid in.
  const batch = (place: Warehouse, share: number): Batch => ({
    goodsId: record.id,
    wareHouseId: place.id,
    count: Math.max(1, Math.round(count * share)),
    productionDate: dateText(AddDays(today, daysLeft - (record.expirationDays || 730))),
    expiryDate: dateText(AddDays(today, daysLeft)),
  })
  // The conditions are independent, so one level can lie in several places. The very first, index
  // 0, meets both remainders: 60 pieces in the shop and 30 each in the street warehouse and the
  // branch.
  return [
    batch(shop, 1),
    ...(index % 3 === 0 ? [batch(street, 0.5)] : []),
    ...(record.goodsType === 2 ? [batch(cold, 0.5)] : []),
    ...(index % 4 === 0 ? [batch(branch, 0.5)] : []),
  ]
}

/**
 * Gives a complete member of the head store, so that the list below states only what is special.
 * The traits come last and replace the defaults, even with an empty text. The phone ends in the
 * digits of the id padded to four, 0001 for 'm-1', and so differs from member to member.
 */
const farmer = (id: string, name: string, firstLetter: string, traits: Partial<Member>): Member => ({
  id,
  storeId: HEAD,
  name,
  firstLetter,
  phone: `1390000${id.replace(/\D/g, '').padStart(4, '0')}`,
  accountAmount: 0,
  accountScore: 0,
  depositAmount: 0,
  creditAmount: 5000,
  memberGrade: '1',
  idCard: '330110197001010011',
  address: '余杭区径山镇小古城村',
  regionId: '86-33/86-3301/86-330110',
  isInfoCompleted: true,
  ...traits,
})

/** One of each kind that a rule asks about. */
const members: Member[] = [
  farmer('m-1', '陈大山', 'CDS', { accountAmount: 50, accountScore: 120 }),
  farmer('m-2', '孙桂芳', 'SGF', { accountAmount: 1000, accountScore: 860 }),
  farmer('m-3', '周永福', 'ZYF', { accountAmount: -320.5 }),
  farmer('m-4', '吴老三', 'WLS', { phone: '', memberGrade: '1' }),
  farmer('m-5', '郑散客', 'ZSK', { memberGrade: '0', isInfoCompleted: false }),
  farmer('m-6', '冯金宝', 'FJB', { idCard: '', isInfoCompleted: false, address: '', regionId: '' }),
  farmer('m-7', '绿野合作社', 'LYHZS', { accountAmount: 12680, accountScore: 5400 }),
]

/**
 * Like the members, they all belong to the head; the branch begins without partners of its own.
 * One of them is marked as the default.
 */
const suppliers: Supplier[] = [
  { id: 's-1', storeId: HEAD, name: '浙北农资批发部', firstLetter: 'ZBNZPFB', phone: '0572-2001001', isDefault: true },
  { id: 's-2', storeId: HEAD, name: '禾丰种业', firstLetter: 'HFZY', phone: '0571-86002002' },
  { id: 's-3', storeId: HEAD, name: '沃土肥料公司', firstLetter: 'WTFLGS', phone: '0573-83003003' },
]
