/*
 * Adds one crop and its planted area to the farmer held under curItem. The form's starting value
 * is itself loaded: the server's crops become a tree, which travels in the form beside the chosen
 * path. Saving sends the last step of that path and goes back.
 */
import { useState } from 'react'
import type { Check } from '../../core/input/checks'
import { back } from '../../core/navigation/address'
import { create } from '../../core/servers/book'
import { toast } from '../../core/tell'
import type { Option } from '../../ui/choices/options'
import { ChoiceField, Field, numberFields } from '../../ui/forms/Field'
import { FormPage } from '../../ui/forms/FormPage'
import { useForm } from '../../ui/forms/useForm'
import { pickPath } from '../farmers/pickPath'
import { cropTree, pathText, type TreeNode } from '../farmers/register'
import { subsidyKeys } from '../keys'
import type { CropNode } from '../records'
import { $rows, $subsidy } from '../server'

interface CropForm {
  /**
   * Not edited by the user; it sits in the form so that the crop field can hand it to the picker.
   */
  tree: TreeNode[]
  /** From its kind down to the crop. */
  path: Option[]
  plantArea: string
}

/** Adds a crop to those of a farmer. */
export default function NewCrop() {
  // Read once for the first render, so a later change of curItem does not alter whose crop this
  // is.
  const [farmer] = useState(subsidyKeys.curItem.get)
  const form = useForm<CropForm>(async () => {
    const tree = cropTree(await $rows<CropNode>({ url: '/api/BaseGoodsCrops/GetPlantList' }))
    return { tree, path: [], plantArea: '' }
  })
  // save takes the last step of the path without testing for it, so the second check must have
  // passed before it runs.
  const checks: Check<CropForm>[] = [
    [() => !farmer, '请先选择农户'],
    [({ path }) => path.length === 0, '请选择作物'],
  ]

  async function pickCrop(tree: TreeNode[]) {
    const path = await pickPath('选择作物', tree)
    if (path) form.change({ path })
  }

  async function save({ path, plantArea }: CropForm) {
    // With a path of 粮食 and 水稻 the index is 2 - 1 = 1, so 水稻 is sent and its kind is not.
    const { value: plantId, label: plantName } = path[path.length - 1]
    const told = { name: `作物${plantName}`, about: [farmer?.id, plantId], partner: farmer?.name }
    const data = { plantId, plantName, plantArea, farmerId: farmer?.id }
    await create({ ...told, url: '/api/BaseFarmerCrops/Add', data, via: $subsidy, finish: back })
    toast('操作成功')
    back()
  }

  return (
    <FormPage title="添加作物" form={form} checks={checks} save={save}>
      {(fields, change) => (
        <section className="card narrow">
          <Field label="农户">{farmer?.name}</Field>
          <ChoiceField
            label="作物"
            placeholder="请选择"
            text={pathText(fields.path)}
            onClick={() => pickCrop(fields.tree)}
          />
          {numberFields(fields, change)('plantArea', '种植面积（亩）', {
            placeholder: '请输入种植面积',
          })}
        </section>
      )}
    </FormPage>
  )
}
