/** Manufacturers' activities, the stores that have joined them, and which own goods stand for theirs. */
import type { GoodsRecord } from '../../src/goods/records'
import { refuse } from '../refuse'
import { catalogueOf } from './goods'
import { HEAD } from './stores'
import { staffOf, type User } from './users'
import type { Past, Seed, World } from './world'

/**
 * registrationNo is an empty string for goods that have none, and candidatesFor then goes by the
 * name alone.
 */
export interface ActivityGoods {
  id: string
  goodsName: string
  goodsType: number
  classificationName: string
  registrationNo: string
}

export interface Activity {
  id: string
  name: string
  maker: { id: string; name: string; place: string; contact: string }
  isApproved: boolean
  isWholesale: boolean
  content: string
  goods: ActivityGoods[]
}

/**
 * One row for a store and an activity, which joinActivity ensures. It starts with nothing bound
 * and isSynced false.
 */
export interface Participation {
  id: string
  storeId: string
  activityId: string
  userName: string
  /** The own base goods, by the id of the activity's goods. */
  bound: Record<string, string>
  isSynced: boolean
}

declare module './world' {
  interface World {
    activities: Activity[]
    participations: Participation[]
  }
}

/** Rows read "name|class|detail type|registration". */
const goodsOf = (activityId: string, ...rows: string[]): ActivityGoods[] =>
  rows.map((row, place) => {
    // A row that ends in "|" gives an empty registrationNo, not undefined: "复合肥|4|复合肥|" splits
    // into four parts. The id comes from the place in the list, so that row, second in activity-1,
    // becomes activity-1-2. Moving rows would change the ids by which bound refers to them.
    const [goodsName, goodsType, classificationName, registrationNo] = row.split('|')
    return {
      id: `${activityId}-${place + 1}`,
      goodsName,
      goodsType: Number(goodsType),
      classificationName,
      registrationNo,
    }
  })

/**
 * The activities cover the cases that the other functions tell apart: activity-3 isn't approved
 * and can't be joined, some goods lack a registration, and one number is in small letters.
 */
export const seed: Seed = {
  participations: () => [],
  activities: () => [
    {
      id: 'activity-1',
      name: '除草剂订货会',
      maker: { id: 'maker-绿源化工', name: '绿源化工', place: '浙江湖州', contact: '汪海' },
      isApproved: true,
      isWholesale: true,
      content: '活动期间进货满20箱，每箱返利10元。\n搭配复合肥销售另有奖励。',
      goods: goodsOf(
        'activity-1',
        '绿源草甘膦|1|除草剂|PD20081001',
        '复合肥|4|复合肥|',
        '敌草快水剂|1|除草剂|pd20201066',
      ),
    },
    {
      id: 'activity-2',
      name: '水稻病虫统防统治',
      maker: { id: 'maker-丰茂生物', name: '丰茂生物', place: '江苏苏州', contact: '林芳' },
      isApproved: true,
      isWholesale: false,
      content: '向种植大户推广全程用药方案，按零售数量给予门店推广补贴。',
      goods: goodsOf(
        'activity-2',
        '氯虫苯甲酰胺悬浮剂|1|杀虫剂|PD20131008',
        '嘧菌酯悬浮剂|1|杀菌剂|PD20131015',
        '海藻叶面肥|4|叶面肥|',
        '稻田鸭配合饲料|5|配合饲料|浙饲证202401012',
      ),
    },
    {
      id: 'activity-3',
      name: '新品种示范推广',
      maker: { id: 'maker-禾丰种业', name: '禾丰种业', place: '浙江杭州', contact: '陆文娟' },
      isApproved: false,
      isWholesale: true,
      content: '',
      goods: goodsOf('activity-3', '杂交水稻种子甲优9号|3|水稻|浙审稻2024009'),
    },
  ],
}

/**
 * The id may be anything a request holds; whatever equals no activity's id is refused.
 */
export const activityOf = (world: World, id: unknown) =>
  world.activities.find(activity => activity.id === id) ?? refuse('活动不存在')

export const participationsOf = (world: World, storeId: string) =>
  world.participations.filter(joined => joined.storeId === storeId)

/**
 * Hands out the stored row itself, so a change to its bound or isSynced changes the world.
 */
export const participationIn = (world: World, storeId: string, activityId: unknown) =>
  participationsOf(world, storeId).find(joined => joined.activityId === activityId) ?? refuse('门店未参与该活动')

/**
 * The checks run in order: the activity exists, it is approved, the store hasn't joined it yet.
 * They come before the new id and the new row, so a refused call leaves participations as they
 * were. The newest row goes to the front.
 */
export function joinActivity(world: World, { storeId, userName }: User, activityId: string) {
  if (!activityOf(world, activityId).isApproved) refuse('活动尚未审批，暂不能参与')
  if (participationsOf(world, storeId).some(joined => joined.activityId === activityId)) refuse('已参与该活动')
  const id = world.newId('joined-')
  world.participations.unshift({ id, storeId, activityId, userName, bound: {}, isSynced: false })
}

/** The store's goods with that registration number, or else with that name in theirs. */
export function candidatesFor(world: World, storeId: string, wanted: ActivityGoods): GoodsRecord[] {
  // Only goods of package level 1 can stand for the maker's, since bound takes base goods.
  const own = catalogueOf(world, storeId).filter(({ packageLevel }) => packageLevel === 1)
  const number = wanted.registrationNo.toUpperCase()
  // Both sides are compared in capitals, so "pd20201066" finds goods registered as "PD20201066".
  // Without the test for an empty number, goods whose own registerNumber is empty would all match
  // a wanted one that has none.
  const registered = own.filter(({ registerNumber }) => number && registerNumber?.toUpperCase() === number)
  // One hit by number shuts out the names. Otherwise the own name must contain the wanted one, so
  // "复合肥" finds a longer name such as "硫基复合肥", but not the reverse. The list may be empty.
  return registered.length > 0 ? registered : own.filter(({ goodsName }) => goodsName.includes(wanted.goodsName))
}

export const past: Past = (world, { daysAgo, at }) => {
  // The head joins through joinActivity like any store, so the activity named here has to be an
  // approved one.
  if (daysAgo === 12) at(10, () => joinActivity(world, staffOf(world, HEAD)[0], 'activity-2'))
}
