/*
 * Holds the shape of one score change and the named types that the history uses both as filter
 * choices and to label its rows.
 */
import type { Amount } from '../../core/values/money'

/** A change of the store's platform score. */
export interface ScoreChange {
  changeScoreType?: number | null
  /** Below 0 for score that went. */
  changeScore?: Amount
  remark?: string | null
  createTime?: string | null
}

/**
 * A type added here appears in the filter and names its rows at once; `value` must be the code in
 * digits.
 */
export const changeScoreTypes = [
  { value: '1', label: '充值' },
  { value: '2', label: '短信推广' },
  { value: '3', label: '签到' },
  { value: '4', label: '积分消费' },
  { value: '5', label: '共享数据' },
  { value: '6', label: '农技知识' },
  { value: '7', label: '广告推广' },
  { value: '8', label: '配方推广' },
  { value: '9', label: '通知管理' },
  { value: '10', label: '店铺积分结算' },
  { value: '11', label: '促销' },
  { value: '12', label: '积分绑定转移' },
  { value: '99', label: '业务失败积分退还' },
]
