import { flag, list, perSession, persistent, record } from '../core/storage/keyForms'

export const appKeys = {
  ...persistent({
    // This device: written by `app/push.ts`, and kept whoever signs in.
    /** What push messages reach this device by. */
    pushToken: record<{ token: string; vendor: string }>('token', 'vendor'),
    /** Push messages that were opened, by vendor and id, with the time in milliseconds. */
    openedPushes: list<{ key: string; time: number }>('key', 'time'),
  }),
  ...perSession({
    /** The upgrade check was made; the host has it removed to be asked again. */
    isUpgrade: flag,
  }),
}
