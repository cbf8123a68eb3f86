/*
 * Explains the micro-shop in steps and opens it at the end. A single button moves the step counter
 * on and, at the last step, submits the opening request instead. After that request the shop's
 * page takes the place of this one.
 */
import { Button, Steps } from 'antd-mobile'
import { useState } from 'react'
import { replace } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { loading, success } from '../../core/tell'
import { Page } from '../../ui/Page'
import { useSubmit } from '../../ui/submit'

/**
 * Each entry is a title and its text. The titles serve as React keys and so must differ; the
 * length of the list decides which step is the last.
 */
const steps = [
  ['认识农资微店', '微店是本店在微信小程序里的网店，农户和周边门店都可以在里面下单。'],
  ['上架商品', '开通后本店商品会同步到微店。设好库存、售价、支付和配送方式，即可上架。'],
  ['分享推广', '把店铺或商品发给微信好友，或生成海报贴在店里。'],
  ['确认开通', '微店状态：开启；在线支付：开启。'],
]

/** Tells what a micro-shop is, step by step, and opens it. */
export default function OpenMicroShop() {
  const [step, setStep] = useState(0)
  const { submit } = useSubmit()
  // Four entries have the indexes 0 to 3, so at step 3 the button confirms and the counter cannot
  // run past the end.
  const isLast = step === steps.length - 1

  async function confirmOpening() {
    const opening = $http({ url: '/Api/Store/ConfirmOpenPeripheryStore?onlinePayState=1&storeStatus=1' })
    // The request is already under way; success and the change of page wait for it.
    await loading(opening, { covered: true, text: '操作中...' })
    success('操作成功！')
    replace('peripheryStore')
  }

  return (
    <Page
      title="开通农资微店"
      foot={
        <div className="page-buttons">
          <Button color="primary" onClick={() => void (isLast ? submit(confirmOpening) : setStep(step + 1))}>
            {isLast ? '确认开通' : '下一步'}
          </Button>
        </div>
      }
    >
      <div className="card narrow">
        <Steps
          direction="vertical"
          current={step}
          style={{ '--title-font-size': '17px', '--description-font-size': '15px' }}
        >
          {steps.map(([title, description], index) => (
            <Steps.Step key={title} title={title} description={index <= step && description} />
          ))}
        </Steps>
      </div>
    </Page>
  )
}
