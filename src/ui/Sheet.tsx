import { Popup } from 'antd-mobile'
import type { ReactNode } from 'react'
import './forms/formDialog.css'

/** Lies over the page until something in it is tapped. With nothing typed to lose, a tap beside it closes it. */
export const Sheet = ({ title, onClose, children }: { title: ReactNode; onClose(): void; children: ReactNode }) => (
  <Popup visible position="bottom" bodyClassName="form-dialog" showCloseButton closeOnMaskClick onClose={onClose}>
    <h2>{title}</h2>
    {children}
  </Popup>
)
