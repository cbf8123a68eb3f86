/** One line of the basic receipt settings; sales and purchases name it by `value`, returns by `label`. */
export interface ReceiptSetting {
  isSelect: boolean
  value?: string
  label?: string
  text: string
}
