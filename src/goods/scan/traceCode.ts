/** What the servers know of a scanned traceability address. */

import { wait } from '../../core/navigation/visit'
import { $http } from '../../core/servers/server'
import { tellInPassing, toast } from '../../core/tell'
import { goodsKeys } from '../keys'
import { cutToAddress, isAddress, isTraceAddress } from './scan'

/**
 * What to say of a code that is on the black list or was sold already, as far as the switches of this device ask for
 * it; otherwise an empty text. Fails when a check was refused or lost.
 */
async function warningOf(address: string): Promise<string> {
  const says = async (check: string) => {
    const url = `/Api/QrCode/${check}?qrCode=${encodeURIComponent(address)}`
    return (await $http<boolean>({ url, lostMsg: '' })).data === true
  }
  if (goodsKeys.QRLimit.get() && (await says('CheckExistInBlackList')))
    return '此商品二维码已经被列入黑名单，请注意风险'
  if (goodsKeys.QRSale.get() && (await says('CheckHasSaled'))) return '当前扫描商品已被销售过，请注意风险!'
  return ''
}

/** Warns beside a search for the goods of the code. What that has said meanwhile can be read first. */
export const checkTraceCode = async (address: string) => tellInPassing(await warningOf(address))

/** Goes beside a search for a scanned text: an address is checked and logged, and the search waits for neither. */
export function noteSearchedScan(text: string) {
  if (!isAddress(text)) return
  checkTraceCode(text)
  $http({ url: '/Api/GoodsBase/AddSearchLog', data: { qrCode: text, searchSourceType: 1 }, showMsg: false })
}

/** The goods base's identifier of the goods behind an address; undefined for an unknown one. */
export async function getUUID(address: string): Promise<string | undefined> {
  const { data } = await $http<{ uuiD11: string } | null>({
    url: '/Api/GoodsBase/UUIDByUrl',
    data: { url: address },
    loading: true,
    lostMsg: '',
  })
  return data?.uuiD11
}

/**
 * The text under which the picker finds what was scanned at a checkout: a traceability address stands
 * for its goods, any other code for itself. A warning of such an address is read before the page goes on.
 */
export async function knownGoodsTextOf(code: string, scanned: string): Promise<string | undefined> {
  if (!isTraceAddress(code, cutToAddress(scanned))) return code
  const warning = await warningOf(code)
  if (warning) {
    toast(warning)
    await wait(2000)
  }
  return getUUID(code)
}

/**
 * The text under which a picker finds what was scanned. An address that the goods base does not know is searched as it
 * is.
 */
export const goodsTextOf = async (code: string, scanned: string) => (await knownGoodsTextOf(code, scanned)) ?? code

/** What a sale's last page hands its picker: the text to search for, and the label that tells the piece from others. */
export async function scannedPiece(code: string, scanned: string) {
  const label = cutToAddress(scanned)
  return { rgNum: await goodsTextOf(code, scanned), label: isAddress(label) ? label : undefined }
}

/** Tells of a code that stands for no known goods. A warning of it is left on screen to be read first. */
export const tellUnknownCode = () => tellInPassing('未识别该二维码，请手动搜索商品')
