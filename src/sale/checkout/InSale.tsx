import { type ReactNode, useLayoutEffect, useState } from 'react'
import { InFlow } from '../../ui/InFlow'
import { isTakenOver, resumeSale } from '../leaving'
import type { SaleProfile } from '../profile'

interface Props {
  profile: SaleProfile
  children: ReactNode
}

/** Around a page that reads a sale from the keys: it is drawn once they hold no cart of another kind of sale. */
export const InSale = (props: Props) => (
  <InFlow flow={props.profile.flow}>
    <Resumed {...props} />
  </InFlow>
)

function Resumed({ profile, children }: Props) {
  const [isOwn, setOwn] = useState(() => !isTakenOver(profile))
  useLayoutEffect(() => {
    resumeSale(profile)
    setOwn(true)
  }, [])
  return isOwn ? children : null
}
