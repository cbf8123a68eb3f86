import type { SystemNoticeRecord } from '../records'

/** Asks for all that the platform has published for its ERP clients. */
export const ownNotices = { platformCode: 'P_ERP_API', search: '' }

export const isUrgent = (noticeType: SystemNoticeRecord['noticeType']) => noticeType === 3
