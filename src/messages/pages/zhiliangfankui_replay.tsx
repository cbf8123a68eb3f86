/*
 * Shows a feedback with its replies and sends a further reply. The thread comes from the key that
 * the list page filled, not from the server. A new reply takes its title and type from the thread
 * and points to it by parentId.
 */
import { useState } from 'react'
import { back } from '../../core/navigation/address'
import { EmptyPicture } from '../../ui/EmptyPicture'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { Page } from '../../ui/Page'
import { addPost } from '../feedback/addPost'
import { emptyPost, PostFields } from '../feedback/FeedbackFields'
import { messageKeys } from '../keys'
import type { FeedbackPost } from '../records'
import './zhiliangfankui_replay.css'
import { Thumbnail } from '../../ui/pictures/Thumbnail'

const TITLE = '反馈详情'

/**
 * Used both for the back button and as the callback of addPost, so the stored thread is removed on
 * either way out.
 */
function leave() {
  messageKeys.detail.remove()
  back()
}

/** A feedback with its replies, and a further one. */
export default function FeedbackThread() {
  // Read once and held in state, so the page keeps its thread on further renders, even after leave
  // has removed the key.
  const [thread] = useState(messageKeys.detail.get)
  const form = useForm(emptyPost)
  // Nothing stored means nothing to reply to. This return stands below both hooks, because React
  // needs them called in the same order on every render.
  if (!thread)
    return (
      <Page title={TITLE}>
        <EmptyPicture />
      </Page>
    )

  // The opening post is drawn by the same component as its replies and comes first; a thread
  // without a replyList shows just that one.
  const { id: parentId, title, feedbackType, feedbackTypeStr, replyList } = thread
  return (
    <FormPage
      title={TITLE}
      onBack={leave}
      form={form}
      checks={[[({ content }) => !content, '发送内容不能为空']]}
      save={reply => addPost({ ...reply, title, feedbackType, parentId }, leave)}
      ok="发送"
    >
      {(reply, change) => (
        <>
          <div className="card narrow feedback-thread">
            <h2>{title}</h2>
            <div className="soft">{feedbackTypeStr}</div>
            {[thread, ...(replyList ?? [])].map((post, place) => (
              <Post key={place} {...post} />
            ))}
          </div>
          <div className="card narrow">
            <PostFields label="回复内容" post={reply} change={change} />
          </div>
        </>
      )}
    </FormPage>
  )
}

/**
 * A post without a picture gets no thumbnail.
 */
const Post = ({ createName, createTime, content, pictureUrl }: FeedbackPost) => (
  <article>
    <div className="byline soft">
      <span>{createName}</span>
      <span className="number">{createTime}</span>
    </div>
    <p>{content}</p>
    {pictureUrl && <Thumbnail address={pictureUrl} name="图片" />}
  </article>
)
