import { Button, TextArea } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { back } from '../../core/address'
import { kept } from '../../core/keys'
import { $http } from '../../core/server'
import { success, toast } from '../../core/tell'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import './wdsp_addComment.css'

const lostMsg = '数据提交失败，请稍后重试'

/** The store's one comment on a goods. */
export default function GoodsComment() {
  const [goods] = useState(() => kept.comment.get())
  /** As the server keeps it; null without one, undefined until it has answered. */
  const [stored, setStored] = useState<string | null>()
  const [text, setText] = useState('')
  const [isLocked, setLocked] = useState(false)
  const { submit, pending } = useSubmit()
  const query = `?goodsid=${encodeURIComponent(goods?.id ?? '')}`

  useEffect(() => {
    if (!goods?.id) return
    const url = `/Api/GoodsComment/Get${query}`
    $http<{ comment: string } | null>({ url, loading: true, lostMsg: '加载评论失败' }).then(({ data }) => {
      setStored(data ? data.comment : null)
      setText(data?.comment ?? '')
      setLocked(data !== null)
    })
  }, [])

  function toggleLock() {
    if (!isLocked) setText(stored ?? '')
    setLocked(!isLocked)
  }

  async function remove() {
    if (!isLocked) return toast('编辑或无评论时无法删除！')
    await $http({ url: `/Api/GoodsComment/Delete${query}`, loading: 'covered', lostMsg })
    success('成功')
    setStored(null)
    setText('')
    setLocked(false)
  }

  async function save() {
    const data = { comment: text, goodsId: goods?.id }
    await $http({ url: '/Api/GoodsComment/Add', data, loading: 'covered', lostMsg })
    success('编辑成功')
    leave()
  }

  function leave() {
    kept.comment.remove()
    back()
  }

  return (
    <Page
      title="商品评论"
      onBack={leave}
      foot={
        stored !== undefined && (
          <div className="page-buttons">
            {stored !== null && (
              <>
                <Button onClick={() => submit(remove)}>删除</Button>
                <Button onClick={toggleLock}>{isLocked ? '编辑' : '取消编辑'}</Button>
              </>
            )}
            <Button color="primary" loading={pending} onClick={() => submit(save)}>
              保存
            </Button>
          </div>
        )
      }
    >
      <div className="goods-comment">
        <b>{goods?.goodsName}</b>
        <TextArea
          className={`card ${isLocked ? 'locked' : ''}`}
          placeholder="请输入评论"
          rows={8}
          readOnly={isLocked}
          value={text}
          onChange={setText}
        />
      </div>
    </Page>
  )
}
