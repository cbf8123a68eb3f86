/** The address book of the demo phone: forty-five people, with numbers as people write them. */
import type { VideZu } from '../../src/core/host/host'

const names = [...'林黄曹袁邓丁余叶苏'].flatMap(family =>
  ['水生', '春花', '德明', '秀兰', '有田'].map(given => family + given),
)

const entries = names.map((name, index) => {
  const last = String(index + 1).padStart(4, '0')
  return { name, phoneNumber: [`+86 136 0000 ${last}`, `1360000${last}`, `136 0000 ${last}`][index % 3] }
})

const SLICE = 20

export function addressBook(): Pick<VideZu, 'getAddressBook' | 'sliceAddressBook'> {
  let unread: typeof entries = []
  return {
    getAddressBook() {
      unread = [...entries]
      return JSON.stringify(unread.length)
    },
    sliceAddressBook: () => (unread.length > 0 ? JSON.stringify(unread.splice(0, SLICE)) : ''),
  }
}
