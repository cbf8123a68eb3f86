import { topmost } from './screen'
import { expect, type Shop } from './shop'

/** The steps of the dialog that binds a branch or a distributor. It needs the page's clock installed. */
export function bindDialog(shop: Shop) {
  const dialog = topmost(shop.page)
  const field = (name: string) => dialog.getByRole('textbox', { name })
  return {
    dialog,
    field,
    press: (name: string) => dialog.getByRole('button', { name, exact: true }).click(),
    /** Types a text, and pauses until it was looked up. */
    async lookUp(name: string, text: string) {
      const answered = shop.page.waitForResponse(/Store\/GetStore$/)
      await field(name).fill(text)
      await shop.passes(1000)
      await answered
    },
    async askForCode() {
      await dialog.getByText('获取验证码').click()
      await expect(dialog.getByRole('button', { name: /秒后点击/ })).toBeDisabled()
    },
  }
}
