/*
 * Checks the rules behind notices without a page or a server: their age, the hall's query, media,
 * storage credentials, dialling and the form. The fixed `today`, the unfiltered query `all` and
 * the sample `store` are shared, and the cases override only what they are about.
 */
import { expect, test } from 'vitest'
import { complaint } from '../../core/input/checks'
import { findCounty } from '../../core/regions/areaTable'
import { addSecond, readTime, timeText } from '../../core/values/time'
import { noticeBody, noticeChecks, noticeForm } from './form'
import { coverOf, mediaOf, sizeRefusal, storageAccessOf } from './media'
import { dialled, formatTime, hallBody } from './notice'

const today = readTime('2026-03-02 10:00:00')!
const DAY = 86_400

// Most cases sit on either side of a limit. A time in the future reads as just now, and thirty
// full days before 2 March 2026 is 31 January, where the date takes over.
test.each([
  [-500, '刚刚'],
  [59, '刚刚'],
  [60, '1分钟前'],
  [DAY - 1, '23小时前'],
  [30 * DAY - 1, '29天前'],
  [30 * DAY, '2026-01-31'],
])('%i seconds ago is %s', (seconds, text) => {
  expect(formatTime(timeText(addSecond(today, -seconds)), today)).toBe(text)
})

const all = { isMine: false, wordKey: ' 尿素 ', businessType: '', dataStatus: '', days: '', region: [] }

// Status 2 is overruled by 1 in the public hall. Among own notices an empty status asks for -1,
// while '0' is kept because it is not an empty string. Three days count today, so they start on 28
// February. 重庆市 drops its middle level, since the name of its first one ends in 市; 河北省 keeps all
// three.
test.each([
  [{}, { wordKey: '尿素', businessType: 0, dataStatus: 1, regionId: '', startDate: '', endDate: '', storeId: '' }],
  [{ dataStatus: '2' }, { dataStatus: 1 }],
  [{ isMine: true }, { dataStatus: -1, storeId: 's' }],
  [{ isMine: true, dataStatus: '0' }, { dataStatus: 0 }],
  [{ days: '3' }, { startDate: '2026-02-28 00:00:00', endDate: '2026-03-02 23:59:59' }],
  [{ region: findCounty('重庆市', '重庆市', '万州区') }, { regionId: '86-50/86-500101' }],
  [{ region: findCounty('河北省', '廊坊市', '安次区') }, { regionId: '86-13/86-1310/86-131002' }],
])('the hall asks for %j', (chosen, body) => {
  expect(hallBody({ ...all, ...chosen }, 's', today)).toMatchObject(body)
})

/**
 * The video has an ending in capitals and a query of its own, so its cover must be joined on with
 * `&`.
 */
const [picture, video] = ['https://a.example/1.jpg', 'http://a.example/2.MP4?v=1']

// Three shapes with one result: text with blanks and stray commas, JSON records with empty ones
// among them, and a plain array. Addresses that `addressKind` does not call a site drop out.
test.each<unknown>([
  ` ${picture}, ,${video},`,
  JSON.stringify([{ fileUrl: picture }, {}, null, { path: video }]),
  [picture, 'javascript:alert(1)', 'data:image/png;base64,AA', '/Api/Erp/Logout', { url: video }],
])('media are read from %j', images => {
  expect(mediaOf(images).map(coverOf)).toEqual([picture, `${video}&x-oss-process=video/snapshot,t_0,f_jpg,w_800,h_600`])
})

test('a single record is a list of one, and nothing is none', () => {
  expect(mediaOf(JSON.stringify({ url: picture, type: 'video' }))).toEqual([{ address: picture, isVideo: true }])
  // '7' is valid JSON, so it arrives as a number without any address; the blank text fails to
  // parse and is trimmed to nothing.
  expect([null, undefined, ' ', '7'].flatMap(mediaOf)).toEqual([])
})

test('one byte over 100 MB refuses the whole choice', () => {
  const most = { size: 100 * 1024 * 1024 }
  expect(sizeRefusal([most, most])).toBeUndefined()
  expect(sizeRefusal([{ size: 1 }, { size: most.size + 1 }])).toBe('单个图片或视频不能超过100MB')
})

// The empty `token` is passed over in favour of `SecurityToken`, and a single null part undoes the
// whole credential.
test('a credential comes in any spelling, but whole', () => {
  const lent = { token: '', SecurityToken: 't', accessKeyID: 'i', AccessKeySecret: 's', Region: 'r', bucket: 'b' }
  expect(storageAccessOf(lent)).toEqual({
    stsToken: 't',
    accessKeyId: 'i',
    accessKeySecret: 's',
    region: 'r',
    bucket: 'b',
  })
  expect(storageAccessOf({ ...lent, Region: null })).toBeUndefined()
})

// Blanks and brackets go first, which joins an area code to its number; the match then ends at the
// first character that is neither digit nor hyphen. A plus stays only right before a digit.
test.each([
  ['*#+86 571-8800;a', '+86571-8800'],
  ['(0571) 88001234转801', '057188001234'],
  ['13800000001,13900000002', '13800000001'],
])('of %s the dialler gets %s', (phone, number) => expect(dialled(phone)).toBe(number))

const store = { name: '春生', contactInformation: '13800000001', provinceName: '北京市' }

// Cases with several faults show which is told first: the phone before the region, and the region
// before the length.
test.each([
  [{}, undefined],
  [{ contactPhone: '0571-8800100' }, undefined],
  [{ contactPhone: '05718800100' }, undefined],
  [{ contactPhone: ' ', regionId: '' }, '请输入联系电话'],
  [{ contactPhone: '1380000000', regionId: '' }, '请输入正确的联系电话'],
  [{ regionId: '', content: '字'.repeat(301) }, '未获取到当前地区信息'],
  [{ content: '字'.repeat(301) }, '商机内容最多300字'],
])('the form %j is answered %s', (typed, text) => {
  expect(complaint(noticeChecks, { ...noticeForm({}, store, '86-11'), ...typed })).toBe(text)
})

test('an old notice keeps its title as its text, and takes what it lacks from the store', () => {
  expect(noticeBody(noticeForm({ title: '求购尿素' }, store, '86-11'), [])).toMatchObject({
    title: '',
    content: '求购尿素',
    businessType: 1,
    contactUser: '春生',
    contactPhone: '13800000001',
    regionName: '北京市',
  })
})
