import { Popover } from 'antd-mobile'
import { MoreOutline } from 'antd-mobile-icons'

/** The menu at the right of a page's title. */
export const MenuButton = ({ actions }: { actions: { text: string; onClick(): unknown }[] }) => (
  <Popover.Menu actions={actions} placement="bottom-end" trigger="click">
    <button type="button" className="icon-button" aria-label="菜单">
      <MoreOutline />
    </button>
  </Popover.Menu>
)
