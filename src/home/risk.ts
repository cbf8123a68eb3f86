/** The regulator's risk model: its items and levels, and what an assessment says of them. */
import { decimal } from '../core/values/money'
import { words } from '../core/values/words'

/** An assessment lists the items that failed, and last the level reached. */
export interface RiskFinding {
  /** Key of the item or level. */
  label?: string | null
  /** The server's words for what failed. */
  value?: string | null
}

/** The points of each item and the lowest score of each level by their keys, `days` looked back, and the total `countType`. */
export type RiskStandard = Record<string, number | null | undefined>

const item = (key: string, passed: string, points: string) => ({ key, passed, points })

const groups = [
  {
    heading: '信用档案信息完善程度：',
    items: [
      item('isPhone', '手机号已绑定', '手机号绑定分数：'),
      item('isEnterpriseCreditCode', '统一社会信用代码已完善', '统一社会信用代码完善分数：'),
      item('isBusinessLicenseCode', '经营许可证编号已完善', '经营许可证编号完善分数：'),
    ],
  },
  {
    heading: '台账记录情况：',
    items: [
      item('isLogin', '近{days}天登录ERP天数达标', '登录分数：'),
      item('isPurchaseA', '近{days}天进货记账笔数达标', '进货记账笔数分数：'),
      item('isPurchaseB', '近{days}天连续进货记账天数达标', '连续进货记账天数分数：'),
      item('isSalaA', '近{days}天销货记账笔数达标', '销货记账笔数分数：'),
      item('isSalaB', '近{days}天连续销货记账笔数达标', '连续销货记账天数分数：'),
    ],
  },
  {
    heading: '风险评估项：',
    items: [
      item('isGoods', '无商品临期', '商品临期分数：'),
      item('isSpecification', '无商品规格异常', '商品规格分数：'),
      item('isRegulatory', '已纳入监管', '纳入监管分数：'),
    ],
  },
]

export const levels = [
  { key: 'isTypeA', name: '轻度风险' },
  { key: 'isTypeB', name: '中度风险' },
  { key: 'isTypeC', name: '高度风险' },
  { key: 'isTypeD', name: '严重风险' },
]

/** Every item with its mark; without an assessment none has passed. */
export const markedGroups = (findings?: RiskFinding[], standard?: RiskStandard) =>
  groups.map(({ heading, items }) => ({
    heading,
    items: items.map(({ key, passed }) => {
      const failure = findings?.find(({ label }) => label === key)
      const mark = failure ? ('failed' as const) : findings ? ('passed' as const) : ('open' as const)
      return { key, mark, text: failure?.value ?? passed.replace('{days}', words`${standard?.days}`) }
    }),
  }))

/** From 1 for a light risk to 4; 0 for a level that we don't know. It is the server's, whatever the score. */
export const levelOf = (findings: RiskFinding[]): number | 'good' =>
  findings.length <= 1 ? 'good' : levels.findIndex(({ key }) => key === findings[findings.length - 1].label) + 1

/** The level has a number in the standard too, and that is no loss of points. */
export const scoreOf = (findings: RiskFinding[], standard: RiskStandard): number =>
  findings
    .slice(0, -1)
    .reduce((score, { label }) => score.minus(decimal(standard[label ?? ''])), decimal(100))
    .toNumber()

export function standardLines(standard: RiskStandard): [label: string, value: string][] {
  const bounds = [100, standard.isTypeA, standard.isTypeB, standard.isTypeC, 0].map(bound => bound ?? 0)
  const line = (label: string, points: number | string | null | undefined): [string, string] => [
    label,
    words`${points}分`,
  ]
  return [
    ['评估天数：', words`近${standard.days}天`],
    line('评估总分：', standard.countType),
    ...groups.flatMap(({ items }) => items).map(({ key, points }) => line(points, standard[key])),
    line('良好分数：', 100),
    ...levels.map(({ name }, place) => line(`${name}分数：`, `${bounds[place] - 1} - ${bounds[place + 1]}`)),
  ]
}
