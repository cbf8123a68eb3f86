import { Image } from 'antd-mobile'
import { addressKind } from '../../core/navigation/addressKind'
import { enlarge } from '../../ui/pictures/enlarge'

/** A picture that the server names, if it lies on the web or on this site; a tap shows it full size. */
export function Picture({ address }: { address?: string | null }) {
  if (!address || !(address.startsWith('/') || addressKind(address) === 'site')) return null
  return (
    <Image src={address} height={96} fit="contain" style={{ margin: '8px 0' }} onClick={() => enlarge([address])} />
  )
}
