/** The national register behind the query service: the shop's own inputs, their makers and salespeople, and the stores around. */
import type {
  EnterpriseProduct,
  EnterpriseRecord,
  FertilizerFiling,
  PesticideRegistration,
  SalespersonInsertRequest,
  SalespersonRecord,
  SeedApproval,
} from '../../src/inputs/records'
import { refuse } from '../refuse'
import { catalogue } from './catalogue'
import { registeredUses } from './crops'
import { unstocked } from './goodsBase'
import type { Seed, World } from './world'

/**
 * Visits starts from a made-up figure in the seed and goes up by one with each call of visit that
 * finds the record.
 */
type Known<Fields> = Fields & { Id: string; Visits: number }
type Enterprise = Known<EnterpriseRecord> & { distance: number }

declare module './world' {
  interface World {
    register: {
      pesticide: Known<PesticideRegistration>[]
      fertilizer: Known<FertilizerFiling & { category: string }>[]
      seed: Known<SeedApproval>[]
      enterprise: Enterprise[]
    }
    /**
     * The enterpriseId matches the Id of an entry in register.enterprise; addSalesperson checks
     * this for new cards.
     */
    salespeople: (SalespersonRecord & { enterpriseId: string })[]
  }
}

/**
 * The order carries meaning. The place counted from one becomes the id, maker-1 to maker-5, the
 * lines of salespeople refer to it, and enterprises picks types and licences by it. A new maker
 * belongs at the end and needs a type there.
 */
const makers = ['绿源化工', '北田农化', '丰茂生物', '沃土肥料', '禾丰种业']

/** A maker that the register does not know has a name only. */
function holder(maker?: string | null) {
  // A missing maker becomes the empty string, which is not in the list, so it takes the same path
  // as an unknown name.
  const at = makers.indexOf(maker ?? '')
  if (at < 0) return { id: '', name: '青山农药厂', phone: '' }
  // 北田农化 stands at 1 and so becomes maker-2 with the name 北田农化有限公司.
  return { id: `maker-${at + 1}`, name: `${maker}有限公司`, phone: `0571-8800100${at + 1}` }
}

/**
 * Tied to the end of the name, so a form named in the middle does not count. The same pattern
 * finds the dosage form and cuts it off to leave the active ingredient.
 */
const FORMULATION = /(可湿性粉剂|水分散粒剂|可溶液剂|悬浮剂|微乳剂|颗粒剂|水剂|乳油)$/

function pesticide(
  world: World,
  row: { name: string; category: string; registration?: string; maker?: string | null },
  at: number,
) {
  const number = row.registration ?? ''
  const { id, name, phone } = holder(row.maker)
  // Characters 2 to 5 of the number are read as the year, so PD20150001 gives 2015. The start,
  // approval and reapproval dates are all built on it.
  const year = Number(number.slice(2, 6))
  // Runs through 10% to 35% in steps of 5 and starts again: place 5 gives 35%, place 6 gives 10%.
  // The single ingredient gets the same figure, so it agrees with the total.
  const content = `${10 + (at % 6) * 5}%`
  const uses = registeredUses(world.goods, number)
  return {
    Id: `pesticide-${number}`,
    Visits: 40 + at * 7,
    RegisterNumber: number,
    RegisterName: row.name,
    Category: row.category,
    Enterprise: name,
    EnterpriseId: id,
    Contact: phone,
    StartDate: `${year}-03-15`,
    EndDate: `${Number(world.now().slice(0, 4)) + 1 + (at % 4)}-03-14`,
    Toxicity: '低毒',
    DosageForm: FORMULATION.exec(row.name)?.[0] ?? '悬浮剂',
    TotalContent: content,
    Ingredients: [{ ActiveIngredient: row.name.replace(FORMULATION, ''), ActiveContent: content }],
    Use: (uses.length > 0 ? uses : ['水稻_纹枯病']).map(use => {
      // A use is a crop and a pest joined by an underscore: 水稻_纹枯病 is split into the two. With no
      // underscore the whole text is the crop and the pest falls back to 调节生长.
      const [Crop, Pests = '调节生长'] = use.split('_')
      return { Crop, Pests, Dosage: '30-50克/亩', ApplicationMethod: '喷雾' }
    }),
    UsingTechnology: '于发生初期施药，配成0.1%的药液均匀喷雾。大风天或预计1小时内降雨，请勿施药。',
    Performance: '具有内吸和触杀作用，持效期较长。',
    Attention: '每季最多使用2次，安全间隔期21天。施药时穿戴防护用品，远离水产养殖区。',
    PoisoningAid: '皮肤接触用肥皂和清水冲洗；误服立即携此标签就医。',
    StorageTransportation: '存放于阴凉、干燥、通风处，加锁保管，勿与食品、饲料同贮同运。',
    QAP: '2年',
    ApprovalDate: `${year}-03-15`,
    ReapprovalDate: `${year + 5}-03-15`,
  }
}

/**
 * The catalogue's types used below are 1 for pesticides, 3 for seeds and 4 for fertilisers.
 */
const rowsOf = (type: number) => catalogue.filter(row => row.type === type)

/**
 * The goods that are not stocked follow the catalogue rows, so the places that set visits, content
 * and end date run on across both lists. Their missing fields become empty strings to fit the row.
 */
const pesticides = (world: World) =>
  [
    ...rowsOf(1),
    ...unstocked.map(goods => ({
      name: goods.goodName ?? '',
      category: goods.productSType ?? '',
      registration: goods.registerID ?? '',
      maker: goods.manufacturerName,
    })),
  ].map((row, at) => pesticide(world, row, at))

/**
 * The extra category is kept beside the filing's own fields because findFertilizers searches it.
 */
const fertilizers = () =>
  rowsOf(4).map((row, at) => ({
    Id: `fertilizer-${at + 1}`,
    Visits: 25 + at * 3,
    RegistrationNumber: row.registration,
    EndData: `${2018 + (at % 5)}-06-01`,
    Name: row.name,
    Company: holder(row.maker).name,
    CompanyId: holder(row.maker).id,
    Contact: holder(row.maker).phone,
    Corp: row.tag === '喷施' ? '柑橘、番茄、油菜' : '水稻、小麦、玉米',
    ProductForm: ['叶面肥', '水溶肥'].includes(row.category) ? '粉剂' : '颗粒',
    TechnicalTarget: `总养分≥${30 + at * 2}%`,
    category: row.category,
  }))

/**
 * Isgene is a single character with code 1 or 0, not a digit: a name with 金穗 gets code 1.
 * findSeeds compares it with '\0', so the two must change together. Year is the first 20xx in the
 * approval number, or undefined if there is none.
 */
const seeds = () =>
  rowsOf(3).map((row, at) => ({
    Id: `seed-${at + 1}`,
    Visits: 18 + at * 5,
    RegistrationApprovalNo: row.registration,
    CropType: row.category,
    VarietyName: row.name,
    BreedingUnit: holder(row.maker).name,
    EnterpriseId: holder(row.maker).id,
    Contact: holder(row.maker).phone,
    Year: /20\d\d/.exec(row.registration ?? '')?.[0],
    Source: `禾丰${at + 1}A×禾恢${at + 11}`,
    Isgene: String.fromCharCode(row.name.includes('金穗') ? 1 : 0),
    Features: '株型紧凑，长势旺，熟期适中，抗逆性较好。',
    Output: '两年区域试验平均比对照增产6.2%。',
    RelevantArea: '浙江省及周边生态条件相似的地区。',
    Experimental: '参加两年区域试验和一年生产试验。',
  }))

function enterprises(world: World): Enterprise[] {
  const year = Number(world.now().slice(0, 4))
  // All names come from makers itself, so holder finds each of them and no Id is empty. map also
  // passes the place, which holder ignores.
  const producers = makers.map(holder).map(({ id, name, phone }, at) => ({
    Id: id,
    EnterpriseName: name,
    EnterpriseType: [['农药', '农药', '农药', '肥料', '种子'][at], '生产企业'],
    IsManufacturer: 1,
    License: at < 3 ? `农药生许（浙）00${at + 11}` : '',
    Address: `浙江省杭州市钱塘区临江工业园${at * 8 + 6}号`,
    Contact: [phone, '', `400-000-010${at + 1}`],
    Scope: '水剂、乳油、悬浮剂、可湿性粉剂',
    StartDate: '2018-05-20 00:00:00',
    ExpiryDate: `${year + 2}-05-19 00:00:00`,
    Visits: 300 + at * 41,
    distance: 12.9 + at * 9,
  }))
  // The firm- prefix keeps stores apart from the makers' ids. A store without a licence number
  // keeps its empty value and gets no prefix text. Those in county 86-330110 lie 0.4 to 21.6 away,
  // the others 31.5 or more, so the near ones sort first.
  const stores = world.platformStores.map((store, at) => ({
    Id: `firm-${store.id}`,
    EnterpriseName: store.name,
    EnterpriseType: ['农资店'],
    IsManufacturer: 0,
    License: store.businessLicense && `农药经许${store.businessLicense}`,
    Address: `${store.region.provinceName}${store.region.cityName}${store.region.countyName}${store.address}`,
    Contact: [store.storeManPhone],
    Scope: '农药（限制使用农药除外）',
    // One licence has run out.
    ExpiryDate: `${year + (at === 4 ? -1 : 3)}-08-31 00:00:00`,
    Visits: 20 + at * 6,
    distance: store.region.countyCode === '86-330110' ? 0.4 + (at % 5) * 5.3 : 31.5 + at * 11,
  }))
  return [...producers, ...stores]
}

export const seed: Seed = {
  // Reads the world's goods, platformStores and clock, so these must be in place before it is
  // called.
  register: world => ({
    pesticide: pesticides(world),
    fertilizer: fertilizers(),
    seed: seeds(),
    enterprise: enterprises(world),
  }),
  // The leading digit is the maker's number, so 2 stands for maker-2. The fields are split at
  // spaces and therefore cannot contain any.
  salespeople: () =>
    [
      '1 周建华 浙北',
      '1 林晓峰 浙南',
      '2 孙立群 浙江',
      '2 何文静 江苏',
      '2 郑海涛 安徽',
      '2 陆明 江西',
      '3 冯雪梅 华东',
      '4 曹志远 浙江',
      '5 许国良 浙江',
    ].map((line, at) => {
      const [maker, SalespersonName, ResponsibleRegion] = line.split(' ')
      return {
        Id: `salesperson-${at + 1}`,
        enterpriseId: `maker-${maker}`,
        SalespersonName,
        SalespersonJobTitle: at % 2 ? '业务员' : '区域经理',
        ResponsibleRegion,
        PhoneNum: `1360000010${at}`,
        SalespersonImage: '',
      }
    }),
}

/** A record, with this look at it counted. */
export function visit(world: World, type: keyof World['register'], id: string) {
  // The second question mark covers a type that is no key of the register at run time; the result
  // is then undefined, as for an unknown id.
  const record = world.register[type]?.find(({ Id }) => Id === id)
  if (record) record.Visits++
  return record
}

/**
 * Each kind names its maker, number and name differently, so each is mapped by itself. A store
 * gets an empty list, since products carry makers' ids only.
 */
export const productsOf = ({ register }: World, enterpriseId: string): EnterpriseProduct[] => [
  ...register.pesticide
    .filter(({ EnterpriseId }) => EnterpriseId === enterpriseId)
    .map(own => ({
      Id: own.Id,
      RegistrationNo: own.RegisterNumber,
      PesticideName: own.RegisterName,
      ProductType: '农药',
    })),
  ...register.fertilizer
    .filter(({ CompanyId }) => CompanyId === enterpriseId)
    .map(({ Id, RegistrationNumber, Name }) => ({ Id, RegistrationNumber, Name, ProductType: '肥料' })),
  ...register.seed
    .filter(({ EnterpriseId }) => EnterpriseId === enterpriseId)
    .map(own => ({
      Id: own.Id,
      RegistrationNumber: own.RegistrationApprovalNo,
      Name: own.VarietyName,
      ProductType: '种子',
    })),
]

export function addSalesperson(world: World, card: SalespersonInsertRequest) {
  if (!world.register.enterprise.some(({ Id }) => Id === card.enterpriseid)) refuse('企业不存在')
  // The value returned is the new length of the list, as push gives it, not the salesperson.
  return world.salespeople.push({
    Id: world.newId('salesperson-'),
    enterpriseId: card.enterpriseid,
    SalespersonName: card.salespersonname,
    SalespersonJobTitle: card.salesperjobtitle,
    ResponsibleRegion: card.responsibleregion,
    PhoneNum: card.phonenum,
    SalespersonImage: card.salespersonimage,
  })
}
