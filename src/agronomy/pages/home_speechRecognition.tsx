import { getUrlParam } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { loading, toast } from '../../core/tell'
import { PestSearch } from '../diagnosis/PestSearch'
import type { PestSummary } from '../diagnosis/records'

/** Pests that were asked for by voice: `keyword` is the address of the recording. */
export default () => (
  <PestSearch title="语音病虫害识别" argument="word" word={getUrlParam('word') ?? ''} withoutWord={askByVoice} />
)

async function askByVoice(showText: (text: string) => void): Promise<PestSummary[]> {
  const url = getUrlParam('keyword')
  if (!url) return []
  const asked = $http<{ data?: object[] | null }, string | null>({
    url: '/Api/CropsSpeech/Seach',
    data: { url },
    isLong: true,
  })
  const { data, dataExtend } = await loading(asked, { covered: true, text: '查询中...' })
  const rows = data?.data ?? []
  if (rows.length > 0) showText(dataExtend ?? '')
  else toast('未搜索到病虫害，试试其它病害')
  return rows.map(withCapitals)
}

/** The ERP server hands the query service's rows on with small first letters. */
const withCapitals = (row: object): PestSummary =>
  Object.fromEntries(Object.entries(row).map(([name, value]) => [name[0].toUpperCase() + name.slice(1), value]))
