import type { stZhenfa } from '#game/kyr/netconnection/command';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { onceFor } from '#game/resource/pattern/onceFor';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../../strength/Way.ts';
import { TacticalTpl } from './tpl/TacticalTpl.ts';
import { TacticalUpLevelTpl } from './tpl/TacticalUpLevelTpl.ts';

export const DEFAULT_TACTIC = 1001;

/** Rows by their star, or by their level. */
type Steps<Row> = Readonly<Record<number, Row | undefined>>;

/** A tactic as the player has it. One that he doesn't own shows its first row. */
export interface TacticEntry {
  info?: stZhenfa;
  tpl: TacticalTpl;
}

const byId = onceFor(
  (tactics: typeof TacticalTpl.all): ReadonlyMap<number, Steps<TacticalTpl>> =>
    new Map(tactics.map((stars) => [Object.values(stars)[0]!.id, stars])),
);

/** Every tactic by its id, the lowest first. */
export const allTactics = () => byId(TacticalTpl.all);

export const tacticRow = (id: number, star: number): TacticalTpl | undefined => allTactics().get(id)?.[star];

export const topRow = (id: number): TacticalTpl | undefined => Object.values(allTactics().get(id) ?? {}).at(-1);

/** The row that a line-up goes by. An advanced tactic has none for somebody who doesn't own it. */
export function rowInUse(id: number, owned: readonly stZhenfa[]): TacticalTpl | undefined {
  return tacticRow(id || DEFAULT_TACTIC, owned.find((one) => one.id === id)?.star ?? 0);
}

export function levelRows(quality: number): Steps<TacticalUpLevelTpl> {
  return (quality && TacticalUpLevelTpl.get(quality)) || {};
}

/** For a tactic that isn't owned, this is the row that unlocks it. */
export const nextStarRow = ({ info, tpl }: TacticEntry) => tacticRow(tpl.id, (info?.star ?? 0) + 1);

export const nextLevelRow = ({ info, tpl }: TacticEntry) => levelRows(tpl.quality)[(info?.lev ?? 1) + 1];

/** What a tactic gives the hero on a cell. */
export function cellAttrs(tactic: TacticalTpl | undefined, cell: number): readonly AttrEntry[] {
  return tactic?.[`pos${cell}Attr` as 'pos0Attr'] ?? [];
}

/** What a tactic at a star and a level gives every hero. */
export function allHeroAttrs(tactic: TacticalTpl, level: number): AttrEntry[] {
  return AttrType.combineAttrs(tactic.cardAttr, levelRows(tactic.quality)[level]?.cardAttr ?? []);
}

/** What all of somebody's tactics give every hero of his, whichever of them his line-ups use. */
export function attrsOfTactics(owned: readonly stZhenfa[]): AttrEntry[] {
  const lists = owned.flatMap(({ id, star, lev }) => {
    const row = tacticRow(id, star);
    return row?.quality ? allHeroAttrs(row, lev) : [];
  });
  return AttrType.combineAttrs(lists, []);
}

/** The better first: by quality, star and level. */
export function byWorth(a: TacticEntry, b: TacticEntry): number {
  return b.tpl.quality - a.tpl.quality || b.tpl.star - a.tpl.star || (b.info?.lev ?? 1) - (a.info?.lev ?? 1);
}

/** The one that the automatic line-up takes. */
export function bestTactic(owned: readonly stZhenfa[]): TacticalTpl | undefined {
  const entries = owned.flatMap((info) => {
    const tpl = tacticRow(info.id, info.star);
    return tpl?.quality ? { info, tpl } : [];
  });
  return entries.sort((a, b) => byWorth(a, b) || a.tpl.id - b.tpl.id)[0]?.tpl;
}

export const tacticBonus: Way = {
  name: '战术(高级阵法)',
  kind: AttrDisType.ALL_CARD,
  attrs: (_hero, { zhenfa = [] }) => attrsOfTactics(zhenfa),
};
