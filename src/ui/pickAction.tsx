import { ActionSheet } from 'antd-mobile'
import type { ReactNode } from 'react'
import { askOver } from './overlay'

/** Asks what shall be done to the thing that `subject` names; undefined for nothing. */
export const pickAction = <Action extends string>(subject: ReactNode, actions: Action[]) =>
  askOver<Action>(answer => (
    <ActionSheet
      visible
      extra={subject}
      cancelText="取消"
      actions={actions.map(text => ({ key: text, text, onClick: () => answer(text) }))}
      onClose={() => answer()}
    />
  ))
