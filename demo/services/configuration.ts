import { json } from '../http'

/** The switches for all devices. */
export const answer = () => json({ showChat: true })
