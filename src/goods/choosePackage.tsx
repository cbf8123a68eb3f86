import { words } from '../core/values/words'
import { pickOption } from '../ui/choices/pickOption'

interface Shown {
  id: string
  goodsName?: string | null
  morePackages: { id: string; specifications: string }[]
}

/** Asks which package level of a goods a list shall show; undefined when it stays as it is. */
export async function choosePackage({ id: shownId, goodsName, morePackages }: Shown) {
  const chosen = await pickOption(words`${goodsName} 选择包装`, morePackages, ({ specifications }) => specifications)
  return chosen && chosen.id !== shownId ? chosen.id : undefined
}
