import { type ReactNode, useState } from 'react'

interface Props {
  address?: string | null
  className?: string
  /** Stands there for a picture that is missing or does not load. */
  children: ReactNode
}

export function Picture({ address, className, children }: Props) {
  const [lost, setLost] = useState<string>()
  if (!address || address === lost) return children
  return <img className={className} src={address} alt="" loading="lazy" onError={() => setLost(address)} />
}
