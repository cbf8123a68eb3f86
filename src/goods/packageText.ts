import { words } from '../core/words'

interface Packaged {
  specMetering?: number | string | null
  specUnit?: string | null
  packageUnit?: string | null
}

/** For a level without a text of its own: "500毫升/瓶", and "500毫升*20瓶/箱" where the unit names a conversion. */
export const packageText = ({ specMetering, specUnit, packageUnit }: Packaged) =>
  words`${specMetering}${specUnit}${packageUnit?.includes('/') ? '*' : '/'}${packageUnit}`
