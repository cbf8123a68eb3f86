import { Button } from 'antd-mobile'
import { type ComponentType, useState } from 'react'
import { getUrlParam, open, openOrReturn } from '../../core/navigation/address'
import { confirm, passes, yesOrNo } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { MissingRecord } from '../../ui/MissingRecord'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { useAnswer } from '../../ui/useAnswer'
import { ADD_ORDER_IMAGES, type OrderPictures, pictureChecks, picturesIn } from '../pictures/orderImages'
import { PicturesCard, SignButton } from '../pictures/PicturesCard'
import { useDemands } from '../pictures/useDemands'
import { forgetPictures, useOrderPictures } from '../pictures/useOrderPictures'
import type { RecyclingOrderRecord } from '../records'
import { deleteOrder, getMemberTypes, getOrder, saveOrderPictures } from './orderWork'

interface Props {
  title: string
  /** The page that lists the orders: the way back leads there. */
  list: string
  Facts: ComponentType<FactsProps>
}

export interface FactsProps {
  order: RecyclingOrderRecord
  /** The name of its giver's member type. */
  memberType?: string
}

/**
 * A point's order with a farmer. Its signature and attachments are completed here: each change is saved at once, and
 * shown when the server has it.
 */
export function OrderDetail({ title, list, Facts }: Props) {
  const orderId = getUrlParam('jinhuoId') ?? ''
  const { demands } = useDemands(1)
  const [pictures, setPictures] = useOrderPictures(orderId)
  const record = useAnswer(async () => {
    const memberTypes = await getMemberTypes()
    if (memberTypes.length === 0) return undefined
    const order = await getOrder(orderId)
    setPictures(picturesIn(order.imgList))
    return { order, memberType: memberTypes.find(({ code }) => code === order.memberType)?.name }
  })
  // After a reload that has failed, its pictures may no longer be those that the server has.
  const facts = record.phase === 'failed' ? undefined : record.answer
  const order = facts?.order
  const { submit } = useSubmit()
  /** The card begins anew after each, or it would go on showing an upload that the order has not got. */
  const [failures, setFailures] = useState(0)

  async function change(changed: OrderPictures) {
    // Whoever has signed is gone by now.
    const isUnsigned = pictures.signature && !changed.signature
    const question = '删除后需要重新签名，确认删除？'
    if (isUnsigned && !(await confirm(question, { title: '删除签名', ...yesOrNo, destroys: true }))) return
    try {
      setPictures(await saveOrderPictures(orderId, pictures, changed))
    } catch (failure) {
      setFailures(failures + 1)
      // The server may have taken it all the same.
      record.load()
      throw failure
    }
  }

  function leave() {
    forgetPictures()
    openOrReturn(list)
  }

  return (
    <Page
      title={title}
      onBack={() => (!order || passes(pictureChecks(demands), pictures)) && leave()}
      actions={order && <SignButton onClick={() => open('eleSign', { orderId, edit: ADD_ORDER_IMAGES })} />}
      foot={
        order && (
          <div className="page-buttons">
            <Button
              {...destructive}
              onClick={() => submit(() => deleteOrder(order, { onGone: leave, onRefused: record.load }))}
            >
              删除
            </Button>
          </div>
        )
      }
    >
      {facts && (
        <>
          <Facts {...facts} />
          <PicturesCard key={failures} {...{ pictures, demands }} onChange={change} />
        </>
      )}
      {!facts && (record.phase === 'loaded' ? <EmptyPicture /> : <MissingRecord loading={record} />)}
    </Page>
  )
}
