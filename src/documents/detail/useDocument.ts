import { useState } from 'react'
import { getUrlParam } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, toast } from '../../core/tell'
import { useAnswer } from '../../ui/useAnswer'
import type { Loading } from '../../ui/useLoading'

/** A document by the path of its kind; one that the server does not have is told, and undefined. */
export async function getDocument<Info>(path: string, id: string, lost = lostMsg): Promise<Info | undefined> {
  const { data } = await $http<Info>({ url: `${path}?id=${encodeURIComponent(id)}`, loading: true, lostMsg: lost })
  if (!data) toast('暂无更多数据')
  return data ?? undefined
}

export type LoadedDocument<Info> = Loading & { id: string; info?: Info }

/** The document that the page's argument `id` names, or else its `alias`. */
export function useDocument<Info>(
  path: string,
  options: { alias?: string; lostMsg?: string; onLoad?(info: Info): void } = {},
): LoadedDocument<Info> {
  const [id] = useState(getUrlParam('id') ?? getUrlParam(options.alias ?? 'id') ?? '')
  const { answer: info, ...loading } = useAnswer(async () => {
    const loaded = id ? await getDocument<Info>(path, id, options.lostMsg) : undefined
    if (loaded) options.onLoad?.(loaded)
    return loaded
  })
  return { ...loading, id, info }
}
