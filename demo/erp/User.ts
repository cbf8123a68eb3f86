import { type Action, ok } from '../erp'

export const GetApiPlatformAuthToken: Action = ({ user }) => ok(`platform-${user.id}`)
