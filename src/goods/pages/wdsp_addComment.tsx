/*
 * Shows, edits and deletes the comment on one goods, which the list names through
 * goodsKeys.comment. The form loads the comment locked; editing unlocks it, and saving sends it
 * and leaves the page. Deleting stays here and loads again, so the form then shows what the server
 * still has.
 */
import { Button, TextArea } from 'antd-mobile'
import { useState } from 'react'
import { back } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, success, toast } from '../../core/tell'
import { destructive } from '../../ui/buttons'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { FormFrame } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { MissingRecord } from '../../ui/MissingRecord'
import { useSubmit } from '../../ui/submit'
import { goodsKeys } from '../keys'
import './wdsp_addComment.css'

interface Comment {
  /** As the server keeps it; null without one. */
  stored: string | null
  /**
   * What stands in the text area; it parts from stored while the user types.
   */
  text: string
  /**
   * True while the comment is only read. It makes the text area read-only and is the condition for
   * deleting.
   */
  isLocked: boolean
}

/**
 * Drops the handed-over goods too, so that a later visit does not start with it.
 */
function leave() {
  goodsKeys.comment.remove()
  back()
}

/** The store's one comment on the goods that the list named. */
export default function CommentPage() {
  // Read once into state, because leave removes the entry: reading it on each render could swap
  // the form for the empty picture on the way out.
  const [goods] = useState(() => goodsKeys.comment.get())
  if (goods?.id) return <GoodsComment {...goods} />
  return (
    <FormFrame title="商品评论" onBack={leave}>
      <EmptyPicture />
    </FormFrame>
  )
}

function GoodsComment({ id, goodsName }: { id: string; goodsName: string }) {
  const query = `?goodsid=${encodeURIComponent(id)}`
  const record = useForm({
    async load() {
      const request = { url: `/Api/GoodsComment/Get${query}`, loading: true, lostMsg: '加载评论失败', alertsLoss: true }
      return (await $http<{ comment: string | null }>(request)).data
    },
    // An answer without data means no comment, and the form starts open for typing. A record whose
    // comment is null still counts as one, with empty text, and so keeps its buttons for deleting
    // and editing.
    fieldsOf: (data): Comment =>
      data
        ? { stored: data.comment ?? '', text: data.comment ?? '', isLocked: true }
        : { stored: null, text: '', isLocked: false },
  })
  const { submit, pending } = useSubmit()

  const comment = record.fields
  // No fields means there is nothing to edit yet, so the page shows only the state of loading, and
  // the way back.
  if (!comment) {
    return (
      <FormFrame title="商品评论" onBack={leave}>
        <MissingRecord loading={record} />
      </FormFrame>
    )
  }
  const { stored, text, isLocked } = comment

  async function remove() {
    // Unlocked means that an edit is under way or that there is no comment, and neither may be
    // deleted.
    if (!isLocked) return toast('编辑或无评论时无法删除！')
    await $http({ url: `/Api/GoodsComment/Delete${query}`, loading: 'covered', lostMsg, alertsLoss: true })
    success('成功')
    await record.load()
  }

  // Leaves only after the request has resolved; if it rejects, the page and the typed text stay.
  async function save() {
    await record.save(async ({ text: comment }) => {
      const data = { comment, goodsId: id }
      await $http({ url: '/Api/GoodsComment/Add', data, loading: 'covered', lostMsg, alertsLoss: true })
      success('编辑成功')
      leave()
    })
  }

  // The middle button toggles the lock. Going into editing keeps the text; cancelling puts back
  // stored and so drops what was typed.
  return (
    <FormFrame
      title="商品评论"
      onBack={leave}
      foot={
        <div className="page-buttons">
          {stored !== null && (
            <>
              <Button {...destructive} onClick={() => submit(remove)}>
                删除
              </Button>
              <Button onClick={() => record.change({ isLocked: !isLocked, text: isLocked ? text : stored })}>
                {isLocked ? '编辑' : '取消编辑'}
              </Button>
            </>
          )}
          <Button color="primary" loading={pending} onClick={() => submit(save)}>
            保存
          </Button>
        </div>
      }
    >
      <div className="cards narrow">
        <b>{goodsName}</b>
        <TextArea
          className={`card ${isLocked ? 'locked' : ''}`}
          placeholder="请输入评论"
          rows={8}
          readOnly={isLocked}
          value={text}
          onChange={typed => record.change({ text: typed })}
        />
      </div>
    </FormFrame>
  )
}
