/** What stores tell the platform: threads about quality, which are answered, and opinions, which are only kept. */
import type { FeedbackPost } from '../../src/messages/records'
import { refuse } from '../refuse'
import { HEAD } from './stores'
import type { Past, Seed, World } from './world'

/**
 * Keeps two separate lists in the world: threads and opinions. A thread starts from a post that
 * postOf has checked and stamped with name and time, and its answers are posts of the same shape,
 * added to replyList in the order they come.
 */
export interface FeedbackThread extends FeedbackPost {
  id: string
  storeId: string
  title: string
  feedbackType: number
  replyList: FeedbackPost[]
}

declare module './world' {
  interface World {
    /** The newest first. */
    feedbackThreads: FeedbackThread[]
    opinions: { storeId: string; feedBackType: string; content: string }[]
  }
}

export const seed: Seed = { feedbackThreads: () => [], opinions: () => [] }

/**
 * The keys are also the check: openThread refuses a number that has no name here.
 */
export const feedbackTypes: Record<number, string> = { 1: '产品质量', 2: '包装标签', 3: '药害事故', 4: '其他' }
export const opinionTypes: Record<number, string> = { 1: '功能建议', 2: '使用问题', 3: '其他' }

export function postOf(world: World, createName: string, { content, pictureUrl }: FeedbackPost): FeedbackPost {
  if (!content) refuse('反馈内容不能为空')
  // Name and time come from the caller and the world's clock, so whatever the given post says of
  // them is dropped.
  return { content, pictureUrl, createName, createTime: world.now() }
}

export function openThread(world: World, storeId: string, feedbackType: number, title: string, post: FeedbackPost) {
  if (!feedbackTypes[feedbackType]) refuse('反馈类型不正确')
  // The post is spread first, so that the thread's own fields win over any of the same name.
  world.feedbackThreads.unshift({ ...post, id: world.newId('feedback-'), storeId, title, feedbackType, replyList: [] })
}

export const past: Past = (world, { daysAgo, at }) => {
  const reports = (type: number, title: string, content: string) =>
    at(10, () => openThread(world, HEAD, type, title, postOf(world, '王春生', { content })))
  if (daysAgo === 20) reports(1, '一批复合肥结块', '上周到的复合肥有三袋结块严重，农户不肯要。')
  if (daysAgo === 19) {
    const content = '已联系厂家，请保留原包装，三天内上门换货。'
    // Index 0 is the report of the day before, as openThread puts new threads in front; another
    // thread opened in between would get this answer instead.
    at(10, () => world.feedbackThreads[0].replyList.push(postOf(world, '平台客服', { content })))
  }
  if (daysAgo === 2) reports(2, '标签二维码扫不出', '有一箱杀菌剂的二维码印得模糊，扫不出来。')
}
