import { useEffect, useState } from 'react'
import { getUrlParam, keepArguments } from '../core/navigation/address'
import { guid } from '../core/values/guid'

/** One for the life of the form: sent again after a lost answer, and a reload between, it is the same store. */
export function useNewId() {
  const [id] = useState(() => getUrlParam('newId') ?? guid())
  useEffect(() => keepArguments({ newId: id }), [id])
  return id
}
