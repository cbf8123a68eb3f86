/*
 * Shows a single chat, drawn by the shared Chat component with sellerSide.
 */
import { Chat } from '../chat/Chat'
import { sellerSide } from '../chat/sides'

export default () => <Chat side={sellerSide} />
