import { flag, perSession, persistent, record, spare, text } from '../core/storage/keyForms'
import type { HomeAnswers } from './records'

export const homeKeys = {
  ...persistent({
    /** When the splash advert was last shown, whoever was signed in. */
    splashAdTime: text,
  }),
  ...perSession({
    /** What the advert service and the app's configuration last said: the page is laid out for it before they answer. */
    hasBanners: flag,
    showChat: flag,
    /** What the home page last showed; the next visit begins with it. */
    homeAnswers: spare(record<HomeAnswers>('userId', 'day')),
  }),
}
