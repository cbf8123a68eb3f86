/*
 * Asks whether the store's micro-shop is open and shows it if so. Otherwise the user is asked
 * whether to open one, and this page gives way to the opening steps or to the index.
 */
import { replace } from '../../core/navigation/address'
import { confirm } from '../../core/tell'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useAnswer } from '../../ui/useAnswer'
import { OpenShop } from '../microShop/OpenShop'
import { isPeripheryStore } from '../requests'

const page = { title: '农资微店', onBack: () => replace('allMenu') }

/** In the place of this page, which would only ask again on the way back. */
async function offerOpening() {
  replace((await confirm('当前店铺暂未开通农资微店功能，是否前往开通？')) ? 'peripheryStoreDetail' : 'index')
}

/** The store's own micro-shop. */
export default function MicroShop() {
  const { answer: isOpen, ...loading } = useAnswer(async () => {
    const answer = await isPeripheryStore()
    // Not awaited, so that false reaches the page at once and the empty picture stands behind the
    // question.
    if (!answer) offerOpening()
    return answer
  })
  if (isOpen) return <OpenShop {...page} />
  // Only false means that there is no shop; undefined means that no answer has come, which
  // MissingRecord presents.
  return (
    <Page {...page}>{isOpen === false ? <EmptyPicture text="尚未开通" /> : <MissingRecord loading={loading} />}</Page>
  )
}
