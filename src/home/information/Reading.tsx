/*
 * Loads one text and shows it as a card, whatever its record looks like: `request` says where it
 * is, and `read` translates its fields.
 */
import { $record, type Request } from '../../core/servers/server'
import { RetryButton } from '../../ui/lists/Rows'
import { Page } from '../../ui/Page'
import { ReadingCard } from '../../ui/ReadingCard'
import { useAnswer } from '../../ui/useAnswer'
import { Byline, type BylineProps } from './Byline'

interface Props<Text> {
  title: string
  request: Pick<Request, 'url' | 'data'>
  /**
   * Called on each render that has a text, so it should only map fields and change nothing.
   */
  read(text: Text): BylineProps & { heading?: string | null; content?: string | null }
  foot?(text: Text): JSX.Element
}

/** A page that shows one text of the server: an article, an offer. */
export function Reading<Text>({ title, request, read, foot }: Props<Text>) {
  const { answer: text, ...loading } = useAnswer(() =>
    $record<Text>({ ...request, loading: true, lostMsg: '数据获取失败，请稍后重试' }),
  )
  // Until an answer is there, neither `read` nor `foot` is called, so both may rely on a text.
  const shown = text && read(text)
  return (
    <Page title={title} foot={text && foot?.(text)}>
      {shown && (
        <ReadingCard
          heading={shown.heading}
          byline={<Byline time={shown.time} readings={shown.readings} />}
          content={shown.content}
        />
      )}
      {loading.phase === 'failed' && <RetryButton onClick={loading.load} />}
    </Page>
  )
}
