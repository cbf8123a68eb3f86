/*
 * Searches the articles and opens single ones. A search first settles which categories are meant,
 * then filters the articles by these and by the keyword, and answers short rows without the
 * content; opening an article counts a view.
 */
import { type Action, ok, only, page } from '../erp'
import { categories } from '../ledger/readings'
import { refuse } from '../refuse'

export const Search: Action = ({ world, body }) => {
  const { keyword, parentCode, atricleCategoryId } = body
  // Without a category id each category is compared with itself, so all those below the parent are
  // wanted.
  const wanted = categories.filter(one => one.parentCode === parentCode && one.id === (atricleCategoryId || one.id))
  const rows = world.articles
    .filter(({ categoryId }) => wanted.some(({ id }) => id === categoryId))
    .filter(({ title, contentDescription }) => (title + contentDescription).includes(keyword ?? ''))
    .map(article => only(article, 'id', 'title', 'contentDescription', 'createTimeStr', 'viewCount'))
  return page(rows, body)
}

export const GetById: Action = ({ world, body }) => {
  const article = world.articles.find(({ id }) => id === body.id) ?? refuse('文章不存在')
  article.viewCount++
  return ok(only(article, 'title', 'createTimeStr', 'viewCount', 'content'))
}
