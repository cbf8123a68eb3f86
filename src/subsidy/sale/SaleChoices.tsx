/*
 * Shows the project, farmer and crop of a sale in a folding panel, together with the quota that is
 * left. It changes no part of the sale itself: each tap is passed to the page through a callback,
 * and the new sale comes back as a prop. Only whether the panel is open is kept here.
 */
import { Button } from 'antd-mobile'
import { useState } from 'react'
import type { Check } from '../../core/input/checks'
import { passes } from '../../core/tell'
import { toMoney } from '../../core/values/money'
import { words } from '../../core/values/words'
import { ChoiceField } from '../../ui/forms/Field'
import { FilterPanel } from '../../ui/lists/FilterPanel'
import { quotaKindOf } from '../point/projects'
import type { Sale } from './sale'

interface Props {
  sale: Sale
  onProject(): void
  onFarmer(): void
  onCrop(): void
  onQuery(): void
  onReset(): void
}

/**
 * The project is not checked here, only the farmer and the crop.
 */
const queryChecks: Check<Sale>[] = [
  [sale => !sale.farmer, '请选择农户'],
  [sale => !sale.crop, '请选择作物'],
]

/** Says for whom the goods below are, and what he has left; its panel is out until there are any. */
export function SaleChoices({ sale, ...on }: Props) {
  // The goods list counts only on mounting; goods that arrive or vanish later do not move the
  // panel.
  const [isOpen, setOpen] = useState(sale.goodsList.length === 0)
  const [project, farmer, crop] = [sale.project?.name, sale.farmer?.legalPersonName, sale.crop?.plantName]
  const quota = sale.saleModel?.subsidyQuoat

  // Reset comes here directly, a query only once its checks pass, so a refused query leaves the
  // panel open for the missing choice.
  function closeWith(action: () => void) {
    setOpen(false)
    action()
  }

  // A quota of 0 is not shown at all. With 35 left in a project of type 1, the unit comes from
  // quotaKindOf and the text reads 35亩.
  return (
    <FilterPanel
      found={
        toMoney(quota) !== 0 && (
          <span>
            剩余额度 <b className="number">{words`${quota}${quotaKindOf(sale.project)?.unit}`}</b>
          </span>
        )
      }
      inForce={[farmer, crop, project].filter(Boolean) as string[]}
      isOpen={isOpen}
      onOpen={() => setOpen(true)}
      onClose={() => setOpen(false)}
    >
      <div className="subsidy-choices">
        <b>补贴销售：选择项目、农户和作物</b>
        <ChoiceField label="补贴项目" placeholder="选择项目" text={project ?? ''} onClick={on.onProject} />
        <ChoiceField label="农户" placeholder="选择农户" text={farmer ?? ''} onClick={on.onFarmer} />
        <ChoiceField label="作物" placeholder="选择作物" text={crop ?? ''} onClick={on.onCrop} />
      </div>
      <div className="page-buttons">
        <Button onClick={() => closeWith(on.onReset)}>重 置</Button>
        <Button color="primary" onClick={() => void (passes(queryChecks, sale) && closeWith(on.onQuery))}>
          查 询
        </Button>
      </div>
    </FilterPanel>
  )
}
