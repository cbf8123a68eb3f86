import { registeredNumber } from '../../core/input/patterns'
import { type Filter, textFilter } from '../../ui/lists/filters'

interface Query {
  idCard: string
  contactInformation: string
}

/** A number is sought as it is stored. */
export const soughtFarmer = <Wider extends Query>(query: Wider): Wider => ({
  ...query,
  idCard: registeredNumber(query.idCard),
})

/** For any list of farmers. */
export const farmerFilters = <Wider extends Query>() =>
  [
    textFilter<Query>({ label: '身份证号', field: 'idCard', noun: '身份证号' }),
    textFilter<Query>({ label: '联系电话', field: 'contactInformation', noun: '联系电话' }),
  ] as Filter<Wider>[]
