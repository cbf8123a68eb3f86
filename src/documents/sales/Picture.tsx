import { addressKind } from '../../core/navigation/addressKind'
import { Thumbnail } from '../../ui/pictures/Thumbnail'

/** A picture that the server names, if it lies on the web or on this site. */
export const Picture = ({ address, name }: { address?: string | null; name: string }) =>
  address && (address.startsWith('/') || addressKind(address) === 'site') ? (
    <Thumbnail address={address} name={name} />
  ) : null
