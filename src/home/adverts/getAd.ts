import { kept } from '../../core/keys'
import { whileHere } from '../../core/navigation/visit'
import { postQuietly } from '../../core/servers/server'
import { adUrl } from '../../core/settings'
import { toast } from '../../core/tell'
import { type Advert, shownAdverts } from './adverts'

/** The adverts of a place for the store's region; undefined when the service doesn't tell. It never gets the session's token. */
export async function getAd(adCode: string): Promise<Advert[] | undefined> {
  const [provinceCode = '', cityCode = '', countyCode = ''] = (kept.regionId.get() ?? '').split('/')
  const body = { adCode, provinceCode, cityCode, countyCode, provinceName: '', cityName: '', countyName: '' }
  const answer = await whileHere(postQuietly<{ code: number; data: unknown }>(adUrl, body))
  if (!answer) toast('广告加载失败')
  return answer?.code === 1 ? shownAdverts(answer.data) : undefined
}
