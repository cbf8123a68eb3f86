/*
 * Draws a role's modules as foldable ticks, for reading as well as for editing. The ticks are held
 * by the caller: a tap computes a complete new list with the toggle functions and passes it up,
 * and the next render derives every state from it. Only the folding is kept here.
 */
import { Tag } from 'antd-mobile'
import { DownOutline, UpOutline } from 'antd-mobile-icons'
import { type ReactNode, useState } from 'react'
import { Field } from '../../ui/forms/Field'
import { TextInput } from '../../ui/forms/TextInput'
import type { ModuleNode } from '../records'
import './ModuleTree.css'
import { Checkbox } from '../../ui/choices/Tick'
import {
  type CheckAllRule,
  type RoleForm,
  shownModules,
  type TickState,
  type Ticks,
  tickState,
  toggleAll,
  toggleModule,
} from './moduleRights'

interface TickProps {
  name?: string | null
  state: TickState
  onToggle(): void
}

/**
 * The checkbox reports a tap and nothing more; the new state follows from the ticks. Half is drawn
 * as unchecked plus `isHalf`, with a tag beside it.
 */
const Tick = ({ name, state, onToggle }: TickProps) => (
  <div className="module-tick">
    <Checkbox checked={state === 'ticked'} isHalf={state === 'half'} onChange={onToggle}>
      {name}
    </Checkbox>
    {state === 'half' && (
      <Tag color="warning" fill="outline">
        部分
      </Tag>
    )}
  </div>
)

/** A tick over others; a tap beside it folds them away. */
function Branch({ children, ...tick }: TickProps & { children?: ReactNode }) {
  // Folding unmounts the children. Closing "全选" and opening it again therefore unfolds all top
  // modules, but loses no ticks, as those live with the caller.
  const [isOpen, setOpen] = useState(true)
  return (
    <section>
      <div className="module-head">
        <Tick {...tick} />
        {children && (
          <button type="button" aria-label={isOpen ? '收起' : '展开'} onClick={() => setOpen(!isOpen)}>
            {isOpen ? <UpOutline /> : <DownOutline />}
          </button>
        )}
      </div>
      {isOpen && children}
    </section>
  )
}

interface TreeProps {
  tree: ModuleNode[]
  ticks: Ticks
  /** Without it the ticks are only shown. */
  onChange?(ticks: Ticks): void
}

/**
 * Two levels are drawn, and a sub-module stands for whatever lies deeper. If it has the leaves a
 * and b and only a is ticked, it shows half, and a tap clears a. Modules without a shown leaf are
 * left out, and a top module with no shown sub-modules gets no fold button.
 */
export const ModuleTree = ({ tree, ticks, onChange }: TreeProps) => (
  <div className={onChange ? 'module-tree' : 'module-tree fixed'}>
    {shownModules(tree).map(top => (
      <Branch
        key={top.id}
        name={top.name}
        state={tickState(top, ticks)}
        onToggle={() => onChange?.(toggleModule(top, ticks))}
      >
        {shownModules(top.children).length > 0 && (
          <div className="module-subs">
            {shownModules(top.children).map(sub => (
              <Tick
                key={sub.id}
                name={sub.name}
                state={tickState(sub, ticks)}
                onToggle={() => onChange?.(toggleModule(sub, ticks))}
              />
            ))}
          </div>
        )}
      </Branch>
    ))}
  </div>
)

interface FieldsProps {
  form: RoleForm
  tree: ModuleNode[]
  /**
   * Decides only how "全选" looks. What a tap on it does is settled by `toggleAll`, whichever rule
   * is passed.
   */
  checkAll: CheckAllRule
  change(edited: Partial<RoleForm>): void
}

/** The name and the rights of a role. */
export const RoleFields = ({ form: { name, ticks }, tree, checkAll, change }: FieldsProps) => (
  <>
    <div className="card narrow">
      <Field label="角色名称 *">
        <TextInput autoFocus placeholder="请输入角色名称" value={name} onChange={name => change({ name })} />
      </Field>
    </div>
    <div className="card narrow">
      <Branch name="全选" state={checkAll(tree, ticks)} onToggle={() => change({ ticks: toggleAll(tree, ticks) })}>
        <ModuleTree tree={tree} ticks={ticks} onChange={ticks => change({ ticks })} />
      </Branch>
    </div>
  </>
)
