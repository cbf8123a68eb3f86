/** The demands and offers of the business-opportunity hall. The reviewer passes whatever has waited some seconds. */
import { addSecond, readTime, timeText } from '../../src/core/values/time'
import type { noticeBody } from '../../src/inputs/notices/form'
import { refuse } from '../refuse'
import { paperPicture } from './storeProfiles'
import { changeScore, changeTypes } from './storeScore'
import { HEAD, storeOf } from './stores'
import type { User } from './users'
import type { Seed, World } from './world'

export type NoticeBody = ReturnType<typeof noticeBody>

export interface TradeNotice extends NoticeBody {
  id: string
  storeId: string
  createUserId: string
  createTime: string
  /** When it was last handed in for review. */
  handedIn: string
  /**
   * 0 waits for review, 1 is published, 2 is sent back with its reason in `approvalContent`, and 9
   * or more is closed, as with the seeded 91 and 92.
   */
  dataStatus: number
  approvalContent?: string
  viewCount: number
  contactCount: number
}

declare module './world' {
  interface World {
    tradeNotices: TradeNotice[]
    /**
     * Kept in the world rather than as a constant, so each world can have its own waiting time;
     * `reviewedNotices` reads it anew on every call.
     */
    noticeReview: { seconds: number }
  }
}

const PHONE_POINTS = 15

/**
 * Gives text, not a date, because the times of notices are stored and compared as text.
 */
const secondsAgo = (world: World, seconds: number) => timeText(addSecond(readTime(world.now())!, -seconds))

const wares = ['20%草铵膦', '45%复合肥', '杂交水稻种子', '黑色地膜', '吡虫啉可湿性粉剂', '电动喷雾器', '尿素']

function seededNotices(world: World): TradeNotice[] {
  const others = Array.from({ length: 24 }, (_, at) => {
    // The remainder starts again at the first store when there are fewer than 24 of them.
    const firm = world.platformStores[at % world.platformStores.length]
    // Every third notice is an offer, beginning with the first; the others are demands.
    const [ware, isSupply] = [wares[at % wares.length], at % 3 === 0]
    // The square makes the gaps grow: the first notice is 25 minutes old, the second about two
    // hours, the last almost 37 days.
    const createTime = secondsAgo(world, 1500 + at * at * 6000)
    return {
      id: `notice-${at + 1}`,
      title: '',
      content: isSupply
        ? `现货供应${ware}${(at + 2) * 20}件，日期新，量大从优，可送货上门。`
        : `求购${ware}${(at + 1) * 10}件，近期急需，有货的老板请尽快联系。`,
      images: isSupply ? [paperPicture('仓库现货'), paperPicture('产品包装')].join() : '',
      businessType: isSupply ? 2 : 1,
      contactUser: firm.legalPersonName,
      contactPhone: firm.storeManPhone,
      regionId: firm.region.regionId,
      regionName: `${firm.region.provinceName}/${firm.region.cityName}`,
      storeId: firm.id,
      createUserId: `user-${firm.id}`,
      createTime,
      handedIn: createTime,
      dataStatus: 1,
      viewCount: 8 + at * 5,
      contactCount: at % 4,
    }
  })
  const { regionId, contactInformation: contactPhone } = storeOf(world, { storeId: HEAD })
  const head = {
    storeId: HEAD,
    createUserId: 'user-1',
    contactUser: '王春生',
    contactPhone,
    regionId,
    regionName: '浙江省/杭州市',
  }
  // Positions 6, 9, 12 and 15 are all multiples of three, so each of these copies an offer and its
  // age. The later spreads then put the head store and the own text over it.
  const own = [
    { content: '供应育苗盘2000个，50孔，整箱起批。', dataStatus: 1 },
    {
      content: '特效除草剂，保证根除，全网最低价。',
      dataStatus: 2,
      approvalContent: '内容含有绝对化用语，请修改后重新提交',
    },
    { content: '转让大棚膜6卷。', dataStatus: 91 },
    { content: '供应油菜种子，季末清仓。', dataStatus: 92 },
  ].map((notice, at) => ({ ...others[6 + at * 3], ...head, ...notice, id: `notice-own-${at + 1}`, images: '' }))
  return [...others, ...own]
}

export const seed: Seed = { tradeNotices: seededNotices, noticeReview: () => ({ seconds: 10 }) }

/** All of them, the newest first, once the reviewer has done what is due. */
export function reviewedNotices(world: World) {
  // No timer runs: a notice passes when somebody next reads the list. With 10 seconds, one handed
  // in at 12:00:00 passes from 12:00:10 on.
  const due = secondsAgo(world, world.noticeReview.seconds)
  for (const notice of world.tradeNotices) if (notice.dataStatus === 0 && notice.handedIn <= due) notice.dataStatus = 1
  // Sorts a copy, so the world keeps its order of adding. The sort is stable, and after the
  // reversal the one added later comes first among equal times.
  return [...world.tradeNotices].reverse().sort((a, b) => b.createTime.localeCompare(a.createTime))
}

export const isClosed = ({ dataStatus }: TradeNotice) => dataStatus >= 9

/** Other stores see only what is published. */
export const noticeFor = (world: World, user: User, id: unknown) =>
  reviewedNotices(world).find(own => own.id === id && (own.dataStatus === 1 || own.storeId === user.storeId)) ??
  refuse('商机不存在或已关闭')

/**
 * Another store's unpublished notice is already refused by `noticeFor` as not existing; the
 * refusal here is for its published ones.
 */
export function ownNotice(world: World, user: User, id: unknown) {
  const notice = noticeFor(world, user, id)
  return notice.storeId === user.storeId ? notice : refuse('只能操作本店发布的商机')
}

export function publish(world: World, user: User, body: NoticeBody) {
  const [id, time] = [world.newId('notice-'), world.now()]
  const publisher = { storeId: storeOf(world, user).id, createUserId: user.id, createTime: time, handedIn: time }
  // `body` is spread first, so nothing in it can set the publisher, the status or the counters.
  world.tradeNotices.push({ ...body, ...publisher, id, dataStatus: 0, viewCount: 0, contactCount: 0 })
}

export function buyPhone(world: World, user: User, id: unknown) {
  const notice = noticeFor(world, user, id)
  // The points go before the contact is counted; if this throws, the counter stays and no number
  // is returned.
  changeScore(world, storeOf(world, user), {
    type: changeTypes.spent,
    score: -PHONE_POINTS,
    remark: '查看商机联系电话',
  })
  notice.contactCount++
  return notice.contactPhone
}
