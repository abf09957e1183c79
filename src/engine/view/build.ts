import { report } from '../base/report.ts';
import { Box } from '../controls/Box.ts';
import type { Control } from '../controls/Control.ts';
import { classNamed } from './classes.ts';
import { isEqual, isRecord, type Members, type Plan, planOf, SLOT } from './layout.ts';
import { Script, type ScriptClass } from './Script.ts';
import { Timeline } from './Timeline.ts';

/** What a control has from its layout, so that a changed one changes no more than it has to. */
export interface Origin {
  plan: Plan;
  /** Others are its own parts, or came from code. */
  children: Control[];
}

/** Which layout a control shows as a whole. */
const layouts = new WeakMap<object, string>();

/** One run of the builder: whose fields it fills, and who waits until everything is there. */
interface Job {
  root: Control;
  /** The cells that the builder is in, by the names of their layouts. */
  cells: Readonly<Record<string, Control>>;
  asleep: Script[];
  made: Control[];
}

/** A class that derives from the one that was generated for its layout. */
interface CellClass<Kind extends Control> {
  new (): Kind;
  readonly layout: string;
  registerParts(): void;
}

/**
 * Makes a control from a layout: a cell that stands outside of its list, a piece that code places. One that has a class is
 * asked for by it, which brings along all classes that it is made from.
 *
 *     const price = createView(CostHtml);
 *     const bar = createView('sysMsgText');
 */
export function createView<Kind extends Control = Control>(what: string | CellClass<Kind>): Kind {
  const name = typeof what === 'string' ? what : what.layout;
  const plan = planOf(name);
  if (!plan) throw new Error(`There is no layout "${name}"`);
  if (typeof what !== 'string') what.registerParts();
  else if (plan.cells && !classNamed(plan.runtime!)) throw new Error(`"${name}" has a class: ask for it by that`);
  const view = typeof what === 'string' ? create(plan) : new what();
  loadLayout(view, name);
  view.onAwake();
  return view as Kind;
}

/** Fills a control with what a layout holds, and keeps it up to date when the layout is changed while the game runs. */
export function loadLayout(view: Control, name: string): void {
  layouts.set(view, name);
  updateLayout(view);
  // it can change while nobody sees the view
  view.on('display', view, updateOwn);
}

export function updateLayout(view: Control): void {
  const plan = planOf(layouts.get(view) ?? '');
  if (plan) layInto(view, plan);
}

function updateOwn(this: Control): void {
  updateLayout(this);
}

function layInto(root: Control, plan: Plan): void {
  const job: Job = { root, cells: {}, asleep: [], made: [] };
  apply(root, plan, job);
  for (const script of job.asleep) script.wake();
  for (const control of job.made) control.onAwake();
}

function make(plan: Plan): Control {
  const root = create(plan);
  layInto(root, plan);
  root.onAwake();
  return root;
}

function create(plan: Plan): Control {
  const type = (plan.runtime && classNamed(plan.runtime)) || classNamed(plan.type);
  if (!type) report(new Error(`There is no control "${plan.type}"`), 'building a layout');
  return new (type ?? Box)() as Control;
}

function apply(node: Control, plan: Plan, job: Job): void {
  const before = node.madeFrom?.plan;
  if (before && isEqual(before, plan)) return;
  node.madeFrom = { plan, children: node.madeFrom?.children ?? [] };
  if (!before) takeSize(node, plan.set);
  placeChildren(node, takeTemplate(node, plan.children), enter(node, plan, job));
  // after the children, to whom a control may hand on what it is told
  setMembers(node, plan.set, before?.set);
  const holder = (job.cells[plan.holder ?? ''] ?? job.root) as unknown as Members;
  if (plan.var) holder[plan.var] = node;
  if (!before) for (const [name, settings] of plan.scripts) addScript(node, name, settings, job);
  for (const name in plan.timelines) {
    const timeline = new Timeline(name, node, plan.timelines[name]!);
    (plan.cells ? (node as unknown as Members) : holder)[name] = timeline;
  }
  if (!before && node !== job.root) job.made.push(node);
}

/** The children of a control need its size, and each change of that takes time. */
function takeSize(node: Control, { width, height }: { width?: number; height?: number }): void {
  if (width !== undefined && height !== undefined) node.size(width, height);
  else if (width !== undefined) node.width = width;
  else if (height !== undefined) node.height = height;
}

/** The job as the children of a control see it. */
function enter(node: Control, { cells }: Plan, job: Job): Job {
  return cells ? { ...job, cells: { ...job.cells, ...Object.fromEntries(cells.map((name) => [name, node])) } } : job;
}

/** Lists and tabs make their cells themselves, as many as they need. Gives the children that are left. */
function takeTemplate(node: Control, children: Plan[]): Plan[] {
  if (!children.length) return children;
  if ('makeCell' in node) {
    const [cell] = children;
    if (cell) node.makeCell = () => make(cell);
    return [];
  }
  if ('makeItem' in node) {
    const item = children.findLast((child) => child.set.name === 'item');
    if (item) node.makeItem = () => make(item);
    return children.filter((child) => child.set.name !== 'item');
  }
  return children;
}

function addScript(node: Control, name: string, settings: Members, job: Job): void {
  const type = classNamed(name);
  if (type?.prototype instanceof Script) job.asleep.push(node.attach(type as ScriptClass<Script>, settings));
}

function placeChildren(node: Control, plans: readonly Plan[], job: Job): void {
  const origin = node.madeFrom!;
  if (origin.children.length) {
    replaceChildren(node, plans, job);
    return;
  }
  for (const plan of plans) {
    // a frame can also stand by itself
    if (plan.type === SLOT) continue;
    const child = create(plan);
    origin.children.push(child);
    apply(child, plan, job);
    node.addChild(child);
  }
}

/** Keeps a child that the layout still has, with all that code has done to it and all who listen to it. */
function replaceChildren(node: Control, all: readonly Plan[], job: Job): void {
  const plans = all.filter(({ type }) => type !== SLOT);
  const former = node.madeFrom!.children;
  const start = node.children.indexOf(former[0]!);
  const left = [...former];
  const children = plans.map((plan) => {
    const index = left.findIndex((child) => isSame(child.madeFrom!.plan, plan));
    return index < 0 ? create(plan) : left.splice(index, 1)[0]!;
  });
  for (const child of left) child.destroy();
  for (const [i, child] of children.entries()) {
    apply(child, plans[i]!, job);
    if (node.children[start + i] !== child) node.addChildAt(child, start + i);
  }
  node.madeFrom!.children = children;
}

function isSame(before: Plan, now: Plan): boolean {
  return (
    before.type === now.type &&
    before.runtime === now.runtime &&
    before.var === now.var &&
    before.set.name === now.set.name
  );
}

function setMembers(node: object, set: Members, before?: Members): void {
  const members = node as Members;
  for (const key in set) {
    const value = set[key];
    const former = before?.[key];
    if (value === former) continue;
    if (isRecord(value)) {
      // what a control owns, such as the text of a button, is changed and not replaced; to ask for anything else may take long
      const now = members[key];
      if (isRecord(now)) {
        setMembers(now, value, isRecord(former) ? former : undefined);
        continue;
      }
    }
    if (former === undefined || JSON.stringify(value) !== JSON.stringify(former)) assign(members, key, value);
  }
  for (const key in before) {
    if (key in set) continue;
    members[key] = (new (node.constructor as new () => Members)() as Members)[key];
  }
}

type Setter = (this: object, value: unknown) => void;
/** The setters of each class, by the names of its members: nothing for a plain field. */
const setters = new Map<object, Map<string, Setter | undefined>>();

/** Does what `node[key] = value` does, for which a node and all its classes would be searched each time. */
function assign(node: Members, key: string, value: unknown): void {
  const type = Object.getPrototypeOf(node) as object;
  const known = setters.get(type) ?? new Map<string, Setter | undefined>();
  if (!known.size) setters.set(type, known);
  if (!known.has(key)) known.set(key, setterOf(node, key));
  const setter = known.get(key);
  if (setter) setter.call(node, value);
  else node[key] = value;
}

function setterOf(node: object, key: string): Setter | undefined {
  for (let one: object | null = node; one; one = Object.getPrototypeOf(one)) {
    const member = Object.getOwnPropertyDescriptor(one, key);
    if (member) return member.set;
  }
  return undefined;
}
