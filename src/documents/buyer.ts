import { anonymousBuyer } from '../members/buyer'

/** A stored document tells its anonymous buyer by his name alone. */
export const isAnonymous = ({ storeMemberName }: { storeMemberName?: string | null }) =>
  storeMemberName === anonymousBuyer.memberName
