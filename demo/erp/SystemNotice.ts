import { type Action, page } from '../erp'

const notices = [
  {
    id: 'notice-1',
    noticeType: 3,
    noticeTypeStr: '紧急通知',
    noticeTitle: '百草枯、甲胺磷等禁用农药不得经营，请立即自查',
  },
  {
    id: 'notice-2',
    noticeType: 1,
    noticeTypeStr: '公告',
    noticeTitle: '限制使用农药须实名登记销售，请提醒购买农户带好身份证',
  },
  { id: 'notice-3', noticeType: 1, noticeTypeStr: '公告', noticeTitle: '本周多雨，水稻纹枯病进入防治适期' },
]

export const Search: Action = ({ body }) => page(notices, body)
