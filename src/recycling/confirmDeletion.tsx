import type { Texts } from '../core/records'
import { confirm, yesOrNo } from '../core/tell'

/** Names a record by who brought the packaging, and when. */
export const confirmDeletion = ({ giver, createTime }: Texts<'giver' | 'createTime'>) =>
  confirm(
    <>
      确认删除？<div className="soft">{giver}</div>
      <div className="soft number">{createTime}</div>
    </>,
    { title: '删除', ...yesOrNo, destroys: true },
  )
