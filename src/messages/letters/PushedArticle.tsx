/*
 * Shows one pushed article from two sources. Title, time and content are fetched by `id`, while
 * the page's title, the count of readings and the picture come from `row`, so the page has its
 * title before the answer is there. Until then `MissingRecord` stands in the article's place and
 * is given the state of the loading.
 */
import { $record } from '../../core/servers/server'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { ReadingCard } from '../../ui/ReadingCard'
import { useAnswer } from '../../ui/useAnswer'
import { MESSAGES_LOST } from '../failures'
import type { KnowledgeArticleDetail, MessageReceiver } from '../records'

/** Publisher, picture and count of readings are those of the list's row. */
export function PushedArticle({ id, row }: { id: string | null; row: MessageReceiver }) {
  const { answer: article, ...loading } = useAnswer(() =>
    $record<KnowledgeArticleDetail>({
      url: '/Api/FeedbackNew/FusionKnowledgeById',
      data: { id, storeId: '' },
      lostMsg: MESSAGES_LOST,
    }),
  )
  // A row without a count reads as 0, and one without `imgUrl` draws no picture.
  return (
    <Page title={row.userName ?? ''}>
      {article ? (
        <ReadingCard
          heading={article.title}
          byline={
            <div className="byline soft">
              <span>{article.time}</span>
              <span>浏览量：{row.pageView ?? 0}</span>
            </div>
          }
          content={article.content}
        >
          {row.imgUrl && <img src={row.imgUrl} alt="配图" width={200} height={200} style={{ objectFit: 'contain' }} />}
        </ReadingCard>
      ) : (
        <MissingRecord loading={loading} />
      )}
    </Page>
  )
}
