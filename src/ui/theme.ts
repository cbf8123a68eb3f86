import { kept } from '../core/keys'

/** Gives the shop the colours of the theme that this device keeps; `Page.css` has them by code. */
export function applyTheme() {
  document.documentElement.dataset.theme = kept.defaultTheme.get() ?? 'mr'
}
