import { registeredNumber } from '../../core/input/patterns'

const shape = /^\d{6}(18|19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dX]$/
const province = /^(1[1-5]|2[1-3]|3[1-7]|4[1-6]|5[0-4]|6[1-5]|71|8[12]|91)/
const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]

/** What follows the first 17 digits, by ISO 7064 MOD 11-2. */
export const checkCharacter = (digits: string) =>
  '10X98765432'[weights.reduce((sum, weight, place) => sum + weight * Number(digits[place]), 0) % 11]

/** What is wrong with the number of an identity card; nothing with an empty one. */
export function checkId(typed: string): string | undefined {
  const number = registeredNumber(typed)
  if (number === '') return undefined
  if (!shape.test(number)) return '身份证号格式错误'
  if (!province.test(number)) return '身份证号地址编码错误'
  return number[17] === checkCharacter(number) ? undefined : '身份证号校验位错误'
}
