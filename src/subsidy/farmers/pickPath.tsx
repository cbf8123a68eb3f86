import { type CascaderOption, CascaderView } from 'antd-mobile'
import type { Option } from '../../ui/choices/options'
import { askOver } from '../../ui/overlay'
import { Sheet } from '../../ui/Sheet'
import type { TreeNode } from './register'

/** The wheels would go on below an empty list. */
const optionsOf = (nodes: TreeNode[]): CascaderOption[] =>
  nodes.map(({ value, label, children }) => ({
    value,
    label,
    ...(children?.length && { children: optionsOf(children) }),
  }))

/** Has a tree followed to one of its ends; the last tap answers the whole way there. */
export const pickPath = (title: string, tree: TreeNode[]) =>
  askOver<Option[]>(answer => (
    <Sheet title={title} onClose={() => answer()}>
      <CascaderView
        options={optionsOf(tree)}
        optionRender={({ label }) => <button type="button">{label}</button>}
        onChange={(_, { items }) => {
          const last = items[items.length - 1]
          if (last && !last.children) answer(items.map(item => ({ value: item!.value!, label: item!.label! })))
        }}
      />
    </Sheet>
  ))
