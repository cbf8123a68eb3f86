/*
 * Draws the fields of a post and reports each edit to the caller, which holds the post. The fields
 * keep no state, so an edit shows only once it comes back through the props.
 */
import { TextArea } from 'antd-mobile'
import { success } from '../../core/tell'
import { Field } from '../../ui/forms/Field'
import { feedbackPicture } from '../../ui/pictures/intake'
import { PictureList } from '../../ui/pictures/PictureList'

export const emptyPost = { content: '', pictureUrl: '' }
type Post = typeof emptyPost

export const ContentField = (props: { label: string; value: string; onChange(content: string): void }) => (
  <Field wide label={props.label}>
    <TextArea rows={4} placeholder={`请输入${props.label}`} value={props.value} onChange={props.onChange} />
  </Field>
)

/** The text and the one picture of a feedback or a reply. */
export const PostFields = ({
  label,
  post,
  change,
}: {
  label: string
  post: Post
  /**
   * Gets just the field that was edited, so the caller has to merge it into the post.
   */
  change(edited: Partial<Post>): void
}) => (
  <>
    <ContentField label={label} value={post.content} onChange={content => change({ content })} />
    <PictureList
      intake={feedbackPicture}
      // Room for a second one, which replaces the first.
      most={2}
      value={post.pictureUrl ? [post.pictureUrl] : []}
      onChange={addresses => {
        // Of ['a', 'b'] 'b' is kept. Removing the only picture gives an empty list, hence '' and
        // no message of success.
        const pictureUrl = addresses[addresses.length - 1] ?? ''
        if (pictureUrl) success('上传成功')
        change({ pictureUrl })
      }}
    />
  </>
)
