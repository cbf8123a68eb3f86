/*
 * Lets the user pick one of the algorithms the server offers and stores the choice at once.
 * Loading gives the list together with the current entry, and both are kept as form fields. A
 * choice goes to the server first, then into the account's stored key, and last into the form.
 */
import { accountKeys } from '../../account/keys'
import { $http, $list } from '../../core/servers/server'
import { lostMsg } from '../../core/tell'
import { Field, Select } from '../../ui/forms/Field'
import { useFields } from '../../ui/forms/useFields'
import { MissingRecord } from '../../ui/MissingRecord'

interface Algorithm {
  enumValue: number | string
  enumName?: string | null
}

async function loadAlgorithms() {
  const all = await $list<Algorithm>({ url: '/Api/Store/GetProfitAlgorithms', lostMsg })
  // The current value is asked for only if there is a list to find it in.
  const stored = all.length ? (await $http({ url: '/Api/Store/GetProfitAlgorithm', lostMsg })).data : null
  // Both sides are compared as text, so a stored 1 matches "1". Without a match `current` is
  // undefined and the select gets an empty value.
  return { all, current: all.find(({ enumValue }) => String(enumValue) === String(stored)) }
}

/** How the server works out the cost of what was sold. A choice is stored at once, and shown when it was. */
export function ProfitAlgorithm() {
  const form = useFields(loadAlgorithms)
  if (!form.fields) return <MissingRecord loading={form} />
  const { all, current } = form.fields

  async function choose(code: string) {
    // The codes come from options built out of this same list, so the search finds an entry.
    const chosen = all.find(({ enumValue }) => String(enumValue) === code)!
    // Sends the value in the type the server gave it, not the select's text.
    const data = { algorithm: chosen.enumValue }
    await $http({ url: '/Api/Store/SetProfitAlgorithm', data, loading: 'covered', lostMsg })
    accountKeys.profitAlgorithm.set(code)
    form.change({ current: chosen })
  }

  return (
    <>
      <Field label="利润算法">
        <Select
          placeholder="请选择"
          options={all.map(({ enumValue, enumName }) => ({ value: String(enumValue), label: enumName ?? '' }))}
          value={String(current?.enumValue ?? '')}
          onChange={choose}
        />
      </Field>
      {all.length > 0 && (
        <>
          <p className="soft">完全平均法：适用于商品进货价稳定的情况，商品进货价波动较大时不推介使用</p>
          <p className="soft">
            移动加权平均法：适用于商品进货价稳定的情况，同时在进货价波动较大情况下也能更精确的计算商品成本
          </p>
        </>
      )}
    </>
  )
}
