import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { defineViews, type Layout, type Plan, planOf } from '../../../src/engine/view/layout.ts';
import { PackError } from '../step.ts';
import type { Sources } from './sources.ts';

/** How a cell that serves many layouts reaches those of the children that a layout wants. */
const FILLED = /\b(?:write|writeOrHide|getChild)(?:<[^>]*>)?\('(\w+)'/g;

/** Children that a cell offers to layouts, though none has wanted them yet. */
const OFFERED: Record<string, string[]> = {
  AttrCell: ['boxAddAttr', 'imgBG', 'imgMax', 'labAddAttr', 'labAll'],
  BianqiangCell: ['btnGo'],
  CardGrid: ['labJob'],
  RankRoleBox: ['val3'],
  RelicGrid: ['imgVice'],
  RwdItem: ['labCnt'],
  TabSelectNav: ['selectBox'],
  TopThreeBox: ['labVal', 'rank'],
};

const namesBelow = ({ children }: Plan): string[] =>
  children.flatMap((child) => [child.var ?? '', String(child.set.name ?? ''), ...namesBelow(child)]);

/** The names that a class fills and no layout of it, or of one that derives from it, holds: what is written there is never seen. */
export function findUnheld(root: string, views: Record<string, Layout>, sources: Sources): PackError[] {
  defineViews(views);
  const held = new Map<string, Set<string>>();
  const hold = (plan: Plan): void => {
    const types = plan.runtime ? sources.chain(sources.find(plan.runtime)) : [];
    const names = types.length ? namesBelow(plan) : [];
    for (const { fullName } of types) {
      const all = held.get(fullName) ?? new Set();
      held.set(fullName, all);
      for (const name of names) all.add(name);
    }
    plan.children.forEach(hold);
  };
  for (const name of Object.keys(views)) hold(planOf(name)!);

  return [...held].flatMap(([type, names]) => {
    const file = `src/${type.replaceAll('.', '/')}.ts`;
    if (!existsSync(join(root, file))) return [];
    const offered = OFFERED[type.slice(type.lastIndexOf('.') + 1)] ?? [];
    const lines = readFileSync(join(root, file), 'utf8').split('\n');
    return lines.flatMap((line, i) =>
      [...line.matchAll(FILLED)]
        .filter(([, name]) => !names.has(name!) && !offered.includes(name!))
        .map(([, name]) => new PackError(file, i + 1, `"${name}" is filled, and none of its layouts has it`)),
    );
  });
}
