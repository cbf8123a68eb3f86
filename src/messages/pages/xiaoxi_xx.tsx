/*
 * Decides what an opened message looks like, from the address and the receivers left in storage.
 */
import { getUrlParam } from '../../core/navigation/address'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { Page } from '../../ui/Page'
import { messageKeys } from '../keys'
import { Letters } from '../letters/Letters'
import { PushedArticle } from '../letters/PushedArticle'

/** A conversation, a letter to several, or an article. */
export default function OpenedMessage() {
  const left = messageKeys.lxrList.get()?.receiver ?? []
  // Tested first, so an article opens whether or not its stored row has a userId.
  if (getUrlParam('type') === 'tui') return <PushedArticle id={getUrlParam('tuiId')} row={left[0] ?? {}} />
  // Rows without a userId cannot be written to. If none remain, the page asks for a contact.
  const receivers = left.filter(({ userId }) => userId)
  if (receivers.length > 0) return <Letters receivers={receivers} />
  return (
    <Page title="消息">
      <EmptyPicture text="请从“我的通知”选择联系人" />
    </Page>
  )
}
