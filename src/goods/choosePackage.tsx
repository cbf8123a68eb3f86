import { ActionSheet } from 'antd-mobile'
import { askOver } from '../ui/overlay'

/** Asks which package level of a goods a list shall show; undefined when it stays as it is. */
export const choosePackage = (entries: { id: string; specifications: string }[], shownId: string) =>
  askOver<string>(answer => (
    <ActionSheet
      visible
      extra="选择包装"
      cancelText="取消"
      actions={entries.map(({ id, specifications }) => ({
        key: id,
        text: specifications,
        bold: id === shownId,
        onClick: () => answer(id === shownId ? undefined : id),
      }))}
      onClose={() => answer()}
    />
  ))
