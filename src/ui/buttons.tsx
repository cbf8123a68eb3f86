import { Button, type ButtonProps } from 'antd-mobile'
import { EyeInvisibleOutline, EyeOutline, MoreOutline, ScanningOutline } from 'antd-mobile-icons'
import { scan } from '../core/host/host'
import './buttons.css'

/** The look of a button that destroys something. */
export const destructive = { color: 'danger', fill: 'outline' } as const

/** Widgets that draw buttons from their texts know such a one by its first word. */
export const destroys = (text: unknown) =>
  typeof text === 'string' && /^(删 ?除|撤销|清空|清除|初始化|移除|解绑|解除|放弃|取消订单)/.test(text)

/** Words at the right of a page's title: add, edit, export. */
export const TitleButton = (props: Pick<ButtonProps, 'onClick' | 'disabled' | 'children'>) => (
  <Button size="small" fill="none" color={destroys(props.children) ? 'danger' : 'primary'} {...props} />
)

/** Shows or hides `what` stands beside it. */
export const EyeButton = (props: { what?: string; isOpen: boolean; onToggle(): void }) => (
  <Button
    fill="none"
    type="button"
    aria-label={`${props.isOpen ? '隐藏' : '显示'}${props.what ?? ''}`}
    onClick={props.onToggle}
  >
    {props.isOpen ? <EyeOutline /> : <EyeInvisibleOutline />}
  </Button>
)

/** Opens the scanner; the page hears its answer as `getcode`. */
export const ScanButton = () => (
  <button type="button" className="icon-button" aria-label="扫码" onClick={scan}>
    <ScanningOutline />
  </button>
)

/** Three dots that open something. */
export const MoreButton = ({ label, onClick }: { label: string; onClick(): void }) => (
  <button
    type="button"
    className="icon-button"
    aria-label={label}
    onClick={event => {
      // Or the row that it stands in would take this tap too.
      event.stopPropagation()
      onClick()
    }}
  >
    <MoreOutline />
  </button>
)

interface RowButtonProps {
  text: string
  /** Grey, and its tap says why. */
  isIdle?: boolean | null
  'aria-label'?: string
  onClick(): unknown
}

/** A button within a row that opens something itself. */
export const RowButton = ({ text, isIdle, onClick, ...label }: RowButtonProps) => (
  <Button
    {...label}
    className={isIdle ? 'row-button idle' : 'row-button'}
    size="small"
    fill="none"
    color={destroys(text) ? 'danger' : 'primary'}
    onClick={event => {
      event.stopPropagation()
      onClick()
    }}
  >
    {text}
  </Button>
)
