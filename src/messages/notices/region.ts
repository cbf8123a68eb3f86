import type { Region } from '../../core/regions/regionFields'

const LEVELS = 4

/** As the notices are asked for: always four levels, an empty one where a county has no towns. Null for anywhere. */
export const noticeRegionId = (chosen: Region[]) =>
  chosen.length ? Array.from({ length: LEVELS }, (_, depth) => chosen[depth]?.regionCode ?? '').join('/') : null
