import { create } from '../../core/servers/book'
import { confirm, success, yesOrNo } from '../../core/tell'

/** Stores a feedback, or with `parentId` a reply to one, and leaves. */
export async function addPost<Post extends { title?: string | null; parentId?: string; lostPicture: boolean }>(
  { lostPicture, ...post }: Post,
  leave: () => void,
) {
  if (lostPicture && !(await confirm('图片上传失败，是否不带图片提交？', yesOrNo))) return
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
