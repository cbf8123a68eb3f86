/*
 * Shows the article whose `id` stands in the page's address, by mapping its fields to what
 * `Reading` displays; fetching and retrying are left to `Reading`.
 */
import { getUrlParam } from '../../core/navigation/address'
import { Reading } from './Reading'
import type { Article } from './records'

export const ArticleReading = ({ title }: { title: string }) => (
  <Reading<Article>
    title={title}
    request={{ url: '/Api/Article/GetById', data: { id: getUrlParam('id') } }}
    read={({ title, createTimeStr, viewCount, content }) => ({
      heading: title,
      time: createTimeStr,
      readings: viewCount,
      content,
    })}
  />
)
