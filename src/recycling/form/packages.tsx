/** The packages that a programme knows, and the choice of one. */
import { useEffect, useState } from 'react'
import { back } from '../../core/navigation/address'
import { wait } from '../../core/navigation/visit'
import { $list, orElse, RequestFailure } from '../../core/servers/server'
import { loading, lostMsg, toast } from '../../core/tell'
import { ChoiceButtons } from '../../ui/choices/ChoiceButtons'
import { askOver } from '../../ui/overlay'
import { Sheet } from '../../ui/Sheet'
import { useAnswer } from '../../ui/useAnswer'
import { recyclingKeys } from '../keys'
import type { Programme, RecyclingContainerRow, RecyclingFeeRow, RecyclingGoodsTypeRow } from '../records'
import { type ChosenPackage, packageNameOf } from './orderForm'

/** Of one goods type. */
interface Packages {
  containers: RecyclingContainerRow[]
  feeRows: RecyclingFeeRow[]
}

/** Fails in silence where the server refuses, as a programme that has not begun does. */
const askFor = <Row,>(action: string) =>
  $list<Row>({ url: `/Api/SWCommon/${action}`, showMsg: false }).catch(failure => {
    if (failure instanceof RequestFailure && failure.answer) return []
    toast(lostMsg)
    throw failure
  })

/** A programme without any takes nothing in: the form says so and leaves. */
async function getGoodsTypes(type: Programme) {
  const goodsTypes = await askFor<RecyclingGoodsTypeRow>(`GetGoodsTypeEnum?type=${type}`)
  if (goodsTypes.length === 0) {
    toast('暂未开始收货/暂停收货')
    wait(2500).then(() => back())
  }
  return goodsTypes
}

async function getPackages(type: Programme, goodsType: number): Promise<Packages> {
  const ask = <Row,>(action: string) =>
    $list<Row>({ url: `/Api/SWCommon/${action}?goodsType=${goodsType}&type=${type}`, showMsg: false })
  const [containers, feeRows] = await Promise.all([
    ask<RecyclingContainerRow>('GetConfigSpecUnit'),
    ask<RecyclingFeeRow>('GetConfigSpecUnitList'),
  ])
  const others = (recyclingKeys.specUnitArr.get() ?? []).filter(entry => entry.goodsType !== goodsType)
  if (containers.length > 0) recyclingKeys.specUnitArr.set([...others, { goodsType, typeList: containers }])
  recyclingKeys.specUnitList.set(feeRows)
  return { containers, feeRows }
}

/** A form may stand open for hours until a farmer comes, and the programme changes its fees meanwhile. */
const FRESH_FOR = 10 * 60_000

/**
 * The programme's goods types. The packages of each are fetched with them, and again at a choice where that failed, is
 * some time ago, or an order was refused: its fees may be the former ones. Where they do not come again, those that
 * were known stand.
 */
export function usePackages(type: Programme) {
  const goodsTypes = useAnswer(() => getGoodsTypes(type))
  const [asked] = useState(new Map<number, Promise<Packages | undefined>>())
  const [due] = useState(new Set<number>())
  function ask(goodsType: number) {
    asked.set(goodsType, getPackages(type, goodsType).catch(orElse(asked.get(goodsType))))
    due.delete(goodsType)
    wait(FRESH_FOR).then(() => due.add(goodsType))
    return asked.get(goodsType)
  }
  useEffect(() => {
    for (const { enumValue } of goodsTypes.answer ?? []) ask(enumValue)
  }, [goodsTypes.answer])

  async function pickPackage({ enumValue, enumName }: RecyclingGoodsTypeRow): Promise<ChosenPackage | undefined> {
    const known = async () => (!due.has(enumValue) && (await asked.get(enumValue))) || ask(enumValue)
    const packages = await loading(known(), { covered: true })
    if (packages?.containers.length) return askOver(answer => <PackageSheet {...{ enumName, packages, answer }} />)
    toast(packages ? '该商品类型暂无可选的包装' : lostMsg)
  }
  function expirePackages() {
    for (const { enumValue } of goodsTypes.answer ?? []) due.add(enumValue)
  }
  return { goodsTypes, pickPackage, expirePackages }
}

interface SheetProps {
  enumName: string
  packages: Packages
  answer(chosen?: ChosenPackage): void
}

/** Every container with its sizes: one tap chooses. */
function PackageSheet({ enumName, packages, answer }: SheetProps) {
  function choose({ containerName, specUnit }: RecyclingContainerRow, place: number) {
    const { containerType, specUnit: size } = specUnit![place]
    answer({
      containerName: containerName ?? '',
      containerType,
      packageName: packageNameOf(containerName, size),
      feeRow: packages.feeRows.find(row => String(row.containerType) === String(containerType)),
    })
  }
  return (
    <Sheet title={`${enumName ?? ''}包装`} onClose={() => answer()}>
      {packages.containers.map((container, index) => (
        <ChoiceButtons
          key={index}
          wide
          label={container.containerName ?? ''}
          options={(container.specUnit ?? []).map(({ specUnit }, place) => ({ label: specUnit, value: place }))}
          onChange={place => choose(container, place)}
        />
      ))}
    </Sheet>
  )
}
