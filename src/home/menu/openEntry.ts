import { getOwnUnit } from '../../account/ownUnit'
import { unitFlags } from '../../core/keys'
import { open } from '../../core/navigation/address'
import { openAddress } from '../../core/navigation/openAddress'
import { wait } from '../../core/navigation/visit'
import { toast } from '../../core/tell'
import { neededUnit } from './menu'

const units = {
  waste: {
    isKnown: unitFlags.hasWasteAddress,
    missing: '暂无回收点信息，请先填写回收点信息！',
    form: 'wasteStoreInfoEdit',
  },
  film: {
    isKnown: unitFlags.hasPlasticFilmSubsidyStore,
    missing: '暂无地膜补贴单位信息，请先填写地膜补贴单位信息！',
    form: 'plasticFilmSubsidyStoreEdit',
  },
}

/** Opens a function of the menu. Whoever lacks the unit that its programme needs is led to the unit's form instead. */
export async function openEntry(heading: string | undefined, approute: string) {
  const kind = neededUnit(heading, approute)
  const unit = kind && units[kind]
  if (unit && !unit.isKnown.get()) {
    if (!(await getOwnUnit({ lostMsg: '' }))) {
      unit.isKnown.remove()
      toast(unit.missing)
      // Time to read why another page opens.
      await wait(2000)
      return open(unit.form)
    }
    unit.isKnown.set(true)
  }
  openAddress(approute)
}
