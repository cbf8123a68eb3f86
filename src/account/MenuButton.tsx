/*
 * Swaps a small draggable button for a menu of six fixed groups, whose entries come from the
 * user's own menu list. One flag decides which of the two is mounted. The button reports a press
 * only if it was no drag, and the menu folds again through its mask, Escape or its last button.
 */
import { Mask } from 'antd-mobile'
import {
  CollectMoneyOutline,
  PayCircleOutline,
  SetOutline,
  TruckOutline,
  UnorderedListOutline,
  UserContactOutline,
} from 'antd-mobile-icons'
import { type PointerEvent, useRef, useState } from 'react'
import { kept } from '../core/keys'
import { openAddress } from '../core/navigation/openAddress'
import { useEscape } from '../ui/useKeys'
import { menuList } from './keys'
import './MenuButton.css'

/** From the top down. */
const groups = [
  { id: 'R_ERP_1005', name: '销售', icon: <CollectMoneyOutline />, background: 'var(--accent)' },
  { id: 'R_ERP_1004', name: '进货', icon: <TruckOutline />, background: '#2f6fd0' },
  { id: 'R_ERP_1007', name: '仓库', icon: <UnorderedListOutline />, background: '#0f8a8a' },
  { id: 'R_ERP_1008', name: '资料', icon: <UserContactOutline />, background: '#7651c4' },
  { id: 'R_ERP_1006', name: '资金', icon: <PayCircleOutline />, background: '#c77d0a' },
  { id: 'R_ERP_1015', name: '设置', icon: <SetOutline />, background: '#5b6b73' },
]

const hidden = ['系统配置', '经营许可证申请']

/** Floats over a page and opens any function without the way over the home page. It can be dragged aside while folded. */
export function MenuButton() {
  // Folding mounts a new bubble, so a place it was dragged to is forgotten.
  const [isUnfolded, setUnfolded] = useState(false)
  return isUnfolded ? <UnfoldedMenu onFold={() => setUnfolded(false)} /> : <Bubble onTap={() => setUnfolded(true)} />
}

const SIZE = 56
/** A tap wavers by fewer pixels. */
const DRAG_FROM = 8

/** The kit's own bubble follows no mouse on a terminal that has a touch screen too. */
function Bubble({ onTap }: { onTap(): void }) {
  // Undefined until the first drag, which leaves the position to the stylesheet.
  const [place, setPlace] = useState<{ left: number; top: number }>()
  // A ref, as the click that follows the release must still read whether this press moved.
  const press = useRef({ x: 0, y: 0, hasMoved: false })
  function begin({ clientX, clientY, currentTarget, pointerId }: PointerEvent) {
    // Keeps the moves coming when the pointer outruns the button, and lets `follow` tell a press
    // from mere hovering.
    currentTarget.setPointerCapture(pointerId)
    press.current = { x: clientX, y: clientY, hasMoved: false }
  }
  function follow({ clientX, clientY, currentTarget, pointerId }: PointerEvent) {
    if (!currentTarget.hasPointerCapture(pointerId)) return
    // Measured from where the press began: 5 by 5 pixels is about 7.1, still a tap; 6 by 6 is
    // about 8.5, a drag. Once set it stays, so coming back does not make a tap.
    press.current.hasMoved ||= Math.hypot(clientX - press.current.x, clientY - press.current.y) > DRAG_FROM
    // Centres the bubble on the pointer within the window: at 350 of 360 pixels, 322 is cut to
    // 304.
    const onScreen = (middle: number, end: number) => Math.max(0, Math.min(middle - SIZE / 2, end - SIZE))
    if (press.current.hasMoved) setPlace({ left: onScreen(clientX, innerWidth), top: onScreen(clientY, innerHeight) })
  }
  return (
    <button
      type="button"
      className="menu-bubble"
      style={place}
      onPointerDown={begin}
      onPointerMove={follow}
      onClick={() => press.current.hasMoved || onTap()}
    >
      更多
    </button>
  )
}

function UnfoldedMenu({ onFold }: { onFold(): void }) {
  const [openId, setOpenId] = useState<string>()
  useEscape(onFold)
  // Empty while no list is there. Entries without an address are left out.
  const functions = (menuList(kept.userId.get() ?? '').get() ?? []).filter(
    ({ parentId, name, targetUrl }) => parentId === openId && targetUrl && !hidden.includes(name),
  )
  return (
    <>
      <Mask getContainer={document.body} onMaskClick={onFold} />
      <nav className="menu-unfolded">
        {groups.map(({ id, name, icon, background }) => (
          <div key={id}>
            <button
              type="button"
              style={{ background }}
              aria-expanded={id === openId}
              onClick={() => setOpenId(id === openId ? undefined : id)}
            >
              {icon}
              {name}
            </button>
            {id === openId && (
              <div className="menu-panel">
                {functions.map(({ dataId, name, targetUrl }) => (
                  <button key={dataId} type="button" style={{ background }} onClick={() => openAddress(targetUrl)}>
                    {name}
                  </button>
                ))}
              </div>
            )}
          </div>
        ))}
        <button type="button" onClick={onFold}>
          取消
        </button>
      </nav>
    </>
  )
}
