/*
 * Takes a message from the keyboard or, where `sendPicture` is given, a picture from a hidden
 * input that the button clicks. Enter runs `send` through `submit`; it waits for `sendText` and
 * clears the field only afterwards, so a rejection leaves the text for another try.
 */
import { TextArea, type TextAreaRef } from 'antd-mobile'
import { AddCircleOutline } from 'antd-mobile-icons'
import { type KeyboardEvent, useRef, useState } from 'react'
import { toast } from '../../core/tell'
import { PictureInput } from '../../ui/pictures/PictureInput'
import { useSubmit } from '../../ui/submit'
import { useWide } from '../../ui/useWide'

export interface MessageFieldProps {
  /** Each fails when the server has not taken it. */
  sendText(text: string): Promise<unknown>
  /**
   * Without it the picture button is not drawn.
   */
  sendPicture?(file: File): Promise<unknown>
}

/** Enter sends. A text stays in the field until the server has it. */
export function MessageField({ sendText, sendPicture, onFocus }: MessageFieldProps & { onFocus(): void }) {
  const [text, setText] = useState('')
  const field = useRef<TextAreaRef>(null)
  const camera = useRef<HTMLInputElement>(null)
  const isWide = useWide()
  const { submit } = useSubmit()

  async function send() {
    if (!text) return toast('消息不能为空')
    // A counter's keyboard covers nothing.
    if (!isWide) field.current?.blur()
    await sendText(text)
    // Typing may have gone on during the request. If '在吗' was sent and the field now holds '在吗？',
    // '？' remains; a text that no longer begins with the sent one is left whole.
    setText(typed => (typed.startsWith(text) ? typed.slice(text.length) : typed))
  }

  function sendOnEnter(event: KeyboardEvent) {
    // While an input method is composing, Enter confirms its characters and must not send.
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
    event.preventDefault()
    // A key held down fires again and again; the repeats are still kept from breaking the line,
    // but send nothing.
    if (!event.repeat) submit(send)
  }

  return (
    <div className="message-field">
      <div onKeyDown={sendOnEnter}>
        <TextArea
          ref={field}
          placeholder="输入消息，按回车键发送"
          enterKeyHint="send"
          autoFocus={isWide}
          value={text}
          onChange={setText}
          onFocus={onFocus}
        />
      </div>
      {sendPicture && (
        <button type="button" className="icon-button" aria-label="发送图片" onClick={() => camera.current?.click()}>
          <AddCircleOutline />
        </button>
      )}
      <PictureInput ref={camera} hidden capture="environment" onPick={file => sendPicture?.(file)} />
    </div>
  )
}
