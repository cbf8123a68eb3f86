import { Button, ErrorBlock, Skeleton } from 'antd-mobile'
import type { Loading } from './useLoading'

/** Stands where a record will be: it is on its way, or can be asked for again. */
export const MissingRecord = ({ loading }: { loading: Loading }) =>
  loading.phase === 'failed' ? (
    <ErrorBlock title="加载失败" description="">
      <Button onClick={loading.load}>点击重试</Button>
    </ErrorBlock>
  ) : (
    <Skeleton.Paragraph animated lineCount={6} style={{ padding: 16 }} />
  )
