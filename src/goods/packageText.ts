import { words } from '../core/words'

interface Packaged {
  specMetering?: number | string | null
  specUnit?: string | null
  packageUnit?: string | null
}

/** For a level without a text of its own: "500毫升/瓶", and "500毫升*20瓶/箱" where the unit names a conversion. */
export const packageText = ({ specMetering, specUnit, packageUnit }: Packaged) =>
  words`${specMetering}${specUnit}${packageUnit?.includes('/') ? '*' : '/'}${packageUnit}`

/** The other way: "500毫升" and "20瓶/箱". The first level converts nothing, whatever stands in its text. */
export function packageParts(text: string | null | undefined, packageLevel: number) {
  const [measure, ...rest] = (text ?? '').split('*')
  return { measure, conversion: (packageLevel !== 1 && rest.pop()) || undefined }
}
