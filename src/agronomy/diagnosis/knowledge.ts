/** What the query service knows of pests. */
import { $query } from '../../core/servers/server'
import { pestPictureUrl } from '../../core/settings'
import { loading } from '../../core/tell'
import type { PestSummary } from './records'

/** A refusal has been told, and fails as a lost request does. */
export async function askKnowledge<Data>(url: string, data: object, text = '加载中...'): Promise<Data | null> {
  const answer = await loading($query<Data>({ url, data, reqType: 'formData' }), { covered: true, text })
  return answer.data
}

export const pestPicture = ({ DefaultImg }: PestSummary) => DefaultImg && `${pestPictureUrl}/${DefaultImg}`
