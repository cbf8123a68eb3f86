import { create } from '../../core/servers/book'
import { success } from '../../core/tell'

/** Stores a feedback, or with `parentId` a reply to one, and leaves. */
export async function addPost<Post extends { title?: string | null; parentId?: string }>(
  post: Post,
  leave: () => void,
) {
  await create({
    name: post.parentId ? '回复' : '反馈',
    url: '/Api/FeedbackNew/Add',
    data: post,
    about: post.parentId ?? post.title,
    partner: post.title,
    lostMsg: '系统错误',
    finish: leave,
  })
  success('添加成功')
  leave()
}
