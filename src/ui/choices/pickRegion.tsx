import { Button, Cascader, type CascaderOption, CascaderView } from 'antd-mobile'
import { useEffect, useRef, useState } from 'react'
import { COUNTRY, type Region, type RegionPath } from '../../core/regions/regionFields'
import { getAllAreaListByCode, getAreaListByCode } from '../../core/regions/regions'
import { orElse } from '../../core/servers/server'
import { toast } from '../../core/tell'
import { askOver } from '../overlay'
import { Sheet } from '../Sheet'
import './pickRegion.css'

/** Where the regions come from. */
interface RegionSource {
  below(code: string): Promise<Region[]>
  /** The lists from which a whole path was chosen, province first. */
  along(path: string[]): Promise<Region[][]>
  /** What each level is called; there are no further ones. */
  prompts: string[]
  /** With it the box has a confirming button, which says this while levels are left to choose. */
  unfinished?: string
}

const server: RegionSource = {
  below: getAreaListByCode,
  along: getAllAreaListByCode,
  prompts: ['省份', '城市', '区/县', '乡镇/街道'],
}

/**
 * Lets the user choose a region down to the town, or to the county where there are no towns; the
 * last tap answers. `path` is the one that stands at first.
 */
export const pickRegion = (path: RegionPath = '', source = server): Promise<Region[] | undefined> =>
  askOver<Region[]>(answer => <RegionBox path={path.split('/').filter(Boolean)} source={source} answer={answer} />)

function RegionBox({
  path,
  source,
  answer,
}: {
  path: string[]
  source: RegionSource
  answer(chosen?: Region[]): void
}) {
  const { prompts, unfinished } = source
  const isWhole = path.length >= 3
  const [codes, setCodes] = useState(isWhole ? path : [])
  const lastTap = useRef(codes)
  /** The regions below each one that was looked into. */
  const [below, setBelow] = useState<Record<string, Region[]>>({})

  useEffect(() => {
    const lists = isWhole ? source.along(path) : source.below(COUNTRY).then(provinces => [provinces])
    lists.catch(orElse(undefined)).then(known => {
      if (known) setBelow(Object.fromEntries(known.map((regions, depth) => [path[depth - 1] ?? COUNTRY, regions])))
      else answer()
    })
  }, [])

  async function choose(ticked: string[]) {
    // A tap on what is ticked takes the tick away, and the level with it. Here it chooses the same once more.
    const isTickedAgain = ticked.length < codes.length && ticked.every((code, depth) => code === codes[depth])
    const chosen = isTickedAgain ? codes.slice(0, ticked.length + 1) : ticked
    setCodes(chosen)
    lastTap.current = chosen
    const last = chosen[chosen.length - 1]
    if (!last) return
    const isLowest = chosen.length === prompts.length
    const regions = isLowest ? [] : (below[last] ?? (await source.below(last).catch(orElse(undefined))))
    if (regions?.length) return setBelow(known => ({ ...known, [last]: regions }))
    if (lastTap.current !== chosen) return
    // Lost on the way: the level above is there to be tapped again.
    if (!regions) return setCodes(chosen.slice(0, -1))
    answer(chosen.map((code, depth) => below[chosen[depth - 1] ?? COUNTRY].find(region => region.regionCode === code)!))
  }

  /** What may be chosen below a region; the wheels wait where it has not come yet, and end where there is nothing. */
  function optionsBelow(parent: string, depth: number): CascaderOption[] | undefined {
    if (!below[parent]) return Cascader.optionSkeleton
    if (below[parent].length === 0) return undefined
    return below[parent].map(({ regionCode, regionName }) => ({
      value: regionCode,
      label: regionName,
      children:
        depth < prompts.length && codes[depth - 1] === regionCode ? optionsBelow(regionCode, depth + 1) : undefined,
    }))
  }

  return (
    <Sheet title="地区选择" className="region-box" onClose={() => answer()}>
      <CascaderView
        // Starts anew when the lists have come, at the level where the path ends.
        key={below[COUNTRY] ? 'ready' : 'waiting'}
        options={optionsBelow(COUNTRY, 1) ?? []}
        value={codes}
        placeholder={depth => prompts[depth]}
        optionRender={({ label }) => <button type="button">{label}</button>}
        onChange={chosen => choose(chosen as string[])}
      />
      {unfinished && (
        <div className="page-buttons">
          <Button onClick={() => answer()}>取消</Button>
          <Button color="primary" onClick={() => (codes.length < prompts.length ? toast(unfinished) : choose(codes))}>
            确定
          </Button>
        </div>
      )}
    </Sheet>
  )
}
