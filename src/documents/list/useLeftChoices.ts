import { useEffect, useState } from 'react'
import { currentPage } from '../../core/navigation/address'
import { listDrafts } from '../keys'

/** What a filter panel shows is kept by `leave` as it opens the page of a picker, and given back as `choices` on the way back. */
export function useLeftChoices<Query>() {
  const left = listDrafts.filterChoices(currentPage())
  const [choices] = useState(left.get)
  useEffect(left.remove, [])
  return { choices: choices as Partial<Query> | undefined, leave: (draft: Partial<Query>) => left.set(draft) }
}
