import type { Keyframe } from './Timeline.ts';

export type Members = Record<string, unknown>;

/** One control of a layout, as the packed file holds it. */
export interface Layout {
  /** What it is made from: a class, or another layout, whose members and children it takes over. */
  is: string;
  /** The class that it gets instead, once that is registered. */
  runtime?: string;
  /** The field of its view that holds it, and its name unless it has another. */
  var?: string;
  /** A cell keeps the fields of its controls to itself; other layouts give them to the view that uses them. */
  cell?: true;
  set?: Members;
  /** What the layout that it is made from says differently here, by the names of its controls. */
  inside?: Record<string, Members>;
  scripts?: [type: string, settings: Members][];
  timelines?: Record<string, Keyframe[]>;
  children?: Layout[];
}

/** Stands where a layout takes the children that its user gives it; without one they come last. */
export const SLOT = 'Slot';

/** A layout with everything that it takes over from others. */
export interface Plan {
  type: string;
  runtime?: string;
  var?: string;
  /** The cells that it is, by the names of their layouts: more than one where a cell is made from another. */
  cells?: string[];
  /** The cell that gets its field and its timelines, instead of the view. */
  holder?: string;
  set: Members;
  scripts: [type: string, settings: Members][];
  timelines: Record<string, Keyframe[]>;
  children: Plan[];
}

const layouts = new Map<string, Layout>();
let plans = new Map<string, Plan>();

/** Takes in what `uiCfg/ui.json` holds: layouts by name. Later ones replace earlier ones of the same name. */
export function defineViews(views: Record<string, Layout>): void {
  for (const [name, layout] of Object.entries(views)) {
    const before = layouts.get(name);
    if (before && isEqual(before, layout)) continue;
    layouts.set(name, layout);
    if (before) plans = new Map();
  }
}

/** All layouts by their names, for tools that look through them. */
export const definedViews = (): ReadonlyMap<string, Layout> => layouts;

/** The same object until one of the layouts that it is made from has changed. */
export function planOf(name: string): Plan | undefined {
  let plan = plans.get(name);
  const layout = layouts.get(name);
  if (!plan && layout) {
    plan = resolve(layout, name);
    plans.set(name, plan);
  }
  return plan;
}

/** Layouts and plans are plain data. */
export function isEqual(one: object, other: object): boolean {
  return one === other || JSON.stringify(one) === JSON.stringify(other);
}

/** `within` is the layout's own name: the defaults of a class go by the name of the class that they are for. */
function resolve(layout: Layout, within?: string, holder = layout.cell && within): Plan {
  const base = layout.is === within ? undefined : planOf(layout.is);
  const own = (layout.children ?? []).map((child) => resolve(child, undefined, holder));
  const plan: Plan = {
    type: base?.type ?? layout.is,
    runtime: layout.runtime ?? base?.runtime,
    var: layout.var,
    cells: layout.cell ? [...(base?.cells ?? []), within!] : base?.cells,
    holder,
    set: merge(base?.set, layout.var ? { name: layout.var, ...layout.set } : layout.set),
    scripts: [...(base?.scripts ?? []), ...(layout.scripts ?? [])],
    timelines: { ...base?.timelines, ...layout.timelines },
    children: own,
  };
  if (base) {
    // only its own controls: what fills the slot may have the same names
    let parts = holder ? base.children.map((part) => heldBy(part, holder)) : base.children;
    for (const [name, set] of Object.entries(layout.inside ?? {})) parts = change(parts, name, set);
    const { children, filled } = fillSlot(parts, own);
    plan.children = filled ? children : [...children, ...own];
  }
  return plan;
}

/** What a piece gives to whoever uses it goes to the cell that does. */
function heldBy(plan: Plan, holder: string): Plan {
  return { ...plan, holder: plan.holder ?? holder, children: plan.children.map((child) => heldBy(child, holder)) };
}

export function isRecord(value: unknown): value is Members {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Records within records, such as the look of a button's text, are merged as well. */
function merge(base?: Members, own?: Members): Members {
  // most controls have only one of them, and nobody changes either
  if (!base || !own) return base ?? own ?? {};
  const merged = { ...base };
  for (const [key, value] of Object.entries(own)) {
    const before = merged[key];
    merged[key] = isRecord(before) && isRecord(value) ? merge(before, value) : value;
  }
  return merged;
}

function fillSlot(children: Plan[], content: Plan[]): { children: Plan[]; filled: boolean } {
  let filled = false;
  const result = children.flatMap((child) => {
    if (child.type === SLOT) {
      filled = true;
      return content;
    }
    const inner = fillSlot(child.children, content);
    if (!inner.filled) return child;
    filled = true;
    return { ...child, children: inner.children };
  });
  return { children: result, filled };
}

function change(children: Plan[], name: string, set: Members): Plan[] {
  return children.map((child) => {
    if (child.set.name === name) return { ...child, set: merge(child.set, set) };
    const inner = change(child.children, name, set);
    return inner.some((one, i) => one !== child.children[i]) ? { ...child, children: inner } : child;
  });
}
