import { ActionSheet } from 'antd-mobile'
import { words } from '../core/values/words'
import { askOver } from '../ui/overlay'

interface Shown {
  id: string
  goodsName?: string | null
  morePackages: { id: string; specifications: string }[]
}

/** Asks which package level of a goods a list shall show; undefined when it stays as it is. */
export const choosePackage = ({ id: shownId, goodsName, morePackages }: Shown) =>
  askOver<string>(answer => (
    <ActionSheet
      visible
      extra={words`${goodsName} 选择包装`}
      cancelText="取消"
      actions={morePackages.map(({ id, specifications }) => ({
        key: id,
        text: specifications,
        bold: id === shownId,
        onClick: () => answer(id === shownId ? undefined : id),
      }))}
      onClose={() => answer()}
    />
  ))
