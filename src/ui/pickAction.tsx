import { Popup } from 'antd-mobile'
import type { ReactNode } from 'react'
import { ActionButtons } from './ActionButtons'
import { askOver } from './overlay'
import './formDialog.css'

/** Asks what shall be done to the thing that `subject` names; undefined for nothing. */
export const pickAction = <Text extends string>(subject: ReactNode, actions: Text[]) =>
  askOver<Text>(answer => (
    <Popup
      visible
      position="bottom"
      bodyClassName="form-dialog"
      showCloseButton
      closeOnMaskClick
      onClose={() => answer()}
    >
      <h2>{subject}</h2>
      <ActionButtons actions={actions.map(text => ({ text, run: () => answer(text) }))} />
    </Popup>
  ))
