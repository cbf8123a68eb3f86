/*
 * Serves a fixed set of notices, built anew on each call, so that their dates move along with the
 * clock. Nothing is kept in the world.
 */
import { AddDays, dateText, now } from '../../src/core/values/time'
import type { SystemNoticeRecord } from '../../src/messages/records'
import { type Action, ok, page } from '../erp'

/** The newest first. */
const published: [type: number, title: string, content: string][] = [
  [
    3,
    '百草枯、甲胺磷等禁用农药不得经营，请立即自查',
    '<p>各门店请对照<b>禁用农药名录</b>清点库存。</p><ol><li>立即下架，单独封存</li><li>向当地农业执法队报告</li></ol>',
  ],
  [
    1,
    '限制使用农药须实名登记销售，请提醒购买农户带好身份证',
    '<p>销售限制使用农药时，须登记购买人的<b>姓名、身份证号和用途</b>。</p>',
  ],
  [
    1,
    '本周多雨，水稻纹枯病进入防治适期',
    '<p>雨后田间湿度大，请提醒农户及时查田。</p><p><img src="/demo/adverts/field.svg" alt=""></p>',
  ],
]

/**
 * The place in the list gives both id and date: the first is `notice-1` from one day ago, the
 * second is from three days ago, the third from five. A row put in front therefore shifts the ids
 * after it.
 */
const notices = (): SystemNoticeRecord[] =>
  published.map(([noticeType, noticeTitle, noticeContent], place) => ({
    id: `notice-${place + 1}`,
    noticeType,
    noticeTypeStr: noticeType === 3 ? '紧急通知' : '公告',
    noticeTitle,
    noticeContent,
    publishTimeDateStr: dateText(AddDays(now(), -1 - place * 2)),
  }))

export const Search: Action = ({ body }) => page(notices(), body)

export const Get: Action = ({ query }) => ok(notices().find(({ id }) => id === query.get('id')))
