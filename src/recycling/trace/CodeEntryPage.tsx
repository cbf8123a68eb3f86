import { Button } from 'antd-mobile'
import { useEffect, useState } from 'react'
import { scan, useHostCallback } from '../../core/host/host'
import { distinct } from '../../core/records'
import { toast } from '../../core/tell'
import { cutToAddress } from '../../goods/scan/scan'
import { textFields } from '../../ui/forms/Field'
import { openForm } from '../../ui/forms/formDialog'
import { digitKeys } from '../../ui/forms/NumberInput'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'
import { CodeList } from './CodeList'
import { BAD_CODE, isTraceCode } from './traceCodes'

interface Props {
  title: string
  onBack(): void
  onSubmit(codes: string[]): unknown
}

/** A label that is scanned meanwhile is a code of its own, and must not join what is typed. */
const askCode = () =>
  openForm({
    title: '溯源码',
    fields: { code: '' },
    children: (fields, change) =>
      textFields(fields, change)('code', '溯源码', {
        ...digitKeys,
        placeholder: '输入溯源码',
        autoFocus: true,
      }),
    checks: [[({ code }) => !isTraceCode(code.trim()), BAD_CODE]],
  })

/** Trace codes are scanned or typed one by one, and handed on together. */
export function CodeEntryPage({ title, onBack, onSubmit }: Props) {
  const [codeArr, setCodes] = useState<string[]>([])
  const add = (code: string) => setCodes(codes => distinct([...codes, code]))
  const { submit, pending } = useSubmit()

  useHostCallback('getcode', (raw, text = raw) => {
    const code = cutToAddress(text)
    if (isTraceCode(code)) add(code)
    // A scanner that was closed answers with nothing.
    else if (code) toast(BAD_CODE)
  })
  useEffect(() => void scan(), [])

  async function type() {
    const typed = await askCode()
    // No label has a blank at its end, and on the screen nobody would see it.
    if (typed) add(typed.code.trim())
  }

  return (
    <Page
      {...{ title, onBack }}
      foot={
        <div className="page-buttons">
          <Button onClick={type}>手动输入</Button>
          <Button onClick={() => void scan()}>继续扫码</Button>
          <Button color="primary" loading={pending} onClick={() => submit(async () => onSubmit(codeArr))}>
            提交
          </Button>
        </div>
      }
    >
      <CodeList title="已录入" codes={codeArr}>
        请扫描或输入包装袋上的溯源码
      </CodeList>
    </Page>
  )
}
