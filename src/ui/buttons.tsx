import { Button, type ButtonProps } from 'antd-mobile'
import { ScanningOutline } from 'antd-mobile-icons'
import { scan } from '../core/host'
import './buttons.css'

/** Words at the right of a page's title: add, edit, export. */
export const TitleButton = (props: Pick<ButtonProps, 'onClick' | 'disabled' | 'children'>) => (
  <Button size="small" fill="none" color="primary" {...props} />
)

/** Opens the scanner; the page hears its answer as `getcode`. */
export const ScanButton = () => (
  <button type="button" className="icon-button" aria-label="扫码" onClick={scan}>
    <ScanningOutline />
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
    color="primary"
    onClick={event => {
      event.stopPropagation()
      onClick()
    }}
  >
    {text}
  </Button>
)
