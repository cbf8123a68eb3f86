/*
 * Keeps the feedback threads of a store and serves the articles pushed to users. Add both opens a
 * thread and replies to one, told apart by parentId. Articles are listed by type without those the
 * user has removed, and opening one counts as a view.
 */
import { type Action, type ErpCall, ok, only, page } from '../erp'
import { feedbackTypes, openThread, postOf } from '../ledger/feedback'
import { refuse } from '../refuse'
import { typeEntries } from './answers/messages'

const ownThreads = ({ world, user }: ErpCall) => world.feedbackThreads.filter(({ storeId }) => storeId === user.storeId)

export const TypeList: Action = () => ok(typeEntries(feedbackTypes))

/**
 * storeId is taken out of each thread before it is sent; the replies go along with the rest.
 */
export const Search: Action = call =>
  page(
    ownThreads(call).map(({ storeId: _, ...thread }) => ({
      ...thread,
      feedbackTypeStr: feedbackTypes[thread.feedbackType],
    })),
    call.body,
  )

export const Add: Action = call => {
  const { world, user, body } = call
  const post = postOf(world, user.userName, body)
  if (body.parentId) {
    // Replies go only to threads of the user's own store.
    const thread = ownThreads(call).find(({ id }) => id === body.parentId) ?? refuse('反馈不存在')
    thread.replyList.push(post)
  } else openThread(world, user.storeId, body.feedBackType, body.title, post)
  return ok()
}

export const FusionKnowledgeList: Action = ({ world, user, body }) => {
  const listed = world.pushedArticles.filter(
    ({ type, removedBy }) => type === body.type && !removedBy.includes(user.id),
  )
  return page(
    listed.map(article => only(article, 'id', 'title', 'time', 'organsName', 'imgUrl', 'pageView')),
    body,
  )
}

export const FusionKnowledgeById: Action = ({ world, body }) => {
  const article = world.pushedArticles.find(({ id }) => id === body.id) ?? refuse('文章不存在')
  // Raised before the answer is built, so a stored count of 7 is returned as 8.
  article.pageView++
  return ok(only(article, 'title', 'time', 'content', 'pageView'))
}
