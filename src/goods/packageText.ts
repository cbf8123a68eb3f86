import { words } from '../core/values/words'

interface Packaged {
  specMetering?: number | string | null
  specUnit?: string | null
  packageUnit?: string | null
}

/** For a level without a text of its own: "500毫升/瓶", and "500毫升*20瓶/箱" where the unit names a conversion. */
export const packageText = ({ specMetering, specUnit, packageUnit }: Packaged) =>
  words`${specMetering}${specUnit}${packageUnit?.includes('/') ? '*' : '/'}${packageUnit}`

/** The other way: "500毫升", and what each level up to this one holds, "20瓶/箱" and "4箱/件". The first holds none. */
export function packageParts(text: string | null | undefined, packageLevel: number) {
  const [measure, ...conversions] = (text ?? '').split('*')
  return { measure, conversions: packageLevel === 1 ? [] : conversions }
}
