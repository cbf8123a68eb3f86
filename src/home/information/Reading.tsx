import { useState } from 'react'
import { $record, type Request } from '../../core/server'
import { Page } from '../../ui/Page'
import { RichText } from '../../ui/RichText'
import { RetryButton } from '../../ui/Rows'
import { useLoading } from '../../ui/useLoading'
import { Byline, type BylineProps } from './Byline'

interface Props<Text> {
  title: string
  request: Pick<Request, 'url' | 'data'>
  read(text: Text): BylineProps & { heading?: string | null; content?: string | null }
  foot?(text: Text): JSX.Element
}

/** A page that shows one text of the server: an article, an offer. */
export function Reading<Text>({ title, request, read, foot }: Props<Text>) {
  const [text, setText] = useState<Text>()
  const { phase, load } = useLoading(() =>
    $record<Text>({ ...request, loading: true, lostMsg: '数据获取失败，请稍后重试' }).then(setText),
  )
  const shown = text && read(text)
  return (
    <Page title={title} foot={text && foot?.(text)}>
      {shown && (
        <article className="card reading">
          <h2>{shown.heading}</h2>
          <Byline time={shown.time} readings={shown.readings} />
          <RichText html={shown.content} />
        </article>
      )}
      {phase === 'failed' && <RetryButton onClick={load} />}
    </Page>
  )
}
