import { Avatar } from 'antd-mobile'
import { UserOutline } from 'antd-mobile-icons'
import './Portrait.css'

/** Whoever has no picture gets a sign of ours: that of the library has a name, which would stand in the name of its row. */
export const Portrait = ({ address }: { address?: string | null }) => (
  <Avatar src={address ?? ''} fallback={<UserOutline className="no-portrait" />} />
)
