import { create } from '../../core/servers/book'

/** The card number is taken once he is stored: whoever saves again after a lost answer would give him a second record. */
export const addMember = <Body extends { memberName: string }>(data: Body, finish: () => void) =>
  create({ name: `会员“${data.memberName}”`, url: '/api/Member/Add', data, about: data.memberName.trim(), finish })
