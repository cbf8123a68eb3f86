import { accountKeys } from '../../account/keys'
import { isCounting } from '../../core/input/patterns'
import { uncut } from '../../core/input/typedNumber'
import { back } from '../../core/navigation/address'
import { $http } from '../../core/servers/server'
import { lostMsg, success } from '../../core/tell'
import { Field } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { NumberInput } from '../../ui/forms/NumberInput'
import { useForm } from '../../ui/forms/useForm'

async function save({ scoreScale }: { scoreScale: string }) {
  await $http({ url: '/Api/Store/PutScore', data: { isScore: true, scoreScale }, loading: 'covered', lostMsg })
  accountKeys.myScore.set(scoreScale)
  success('积分设置成功！')
  back()
}

/** How many points a member earns for a yuan. */
export default function PointsSettings() {
  const form = useForm({ scoreScale: String(Number(accountKeys.myScore.get()) || 1) })
  return (
    <FormPage
      title="积分设置"
      form={form}
      checks={[[({ scoreScale }) => !isCounting(scoreScale), '积分需设置为大于0的整数']]}
      save={save}
      ok={'保\u00a0存'}
    >
      {({ scoreScale }, change) => (
        <div className="card narrow">
          <Field label="1 元 =">
            <span className="field-with-button">
              <NumberInput {...uncut} value={scoreScale} onChange={scoreScale => change({ scoreScale })} />
              <span>积分</span>
            </span>
          </Field>
        </div>
      )}
    </FormPage>
  )
}
