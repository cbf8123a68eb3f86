/*
 * Shows a single chat, drawn by the shared Chat component with customerSide.
 */
import { Chat } from '../chat/Chat'
import { customerSide } from '../chat/sides'

export default () => <Chat side={customerSide} />
