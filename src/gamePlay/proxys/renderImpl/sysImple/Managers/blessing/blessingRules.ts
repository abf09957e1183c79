import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrDisType, AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../card/strength/Way.ts';
import { BlessingGradeTpl } from './tpl/BlessingGradeTpl.ts';
import { BlessingLevTpl } from './tpl/BlessingLevTpl.ts';
import { BlessingTpl } from './tpl/BlessingTpl.ts';

export interface Blessing {
  readonly lev: number;
  readonly grade: number;
  /** How many stones have been used. */
  readonly stone: number;
}

declare module '../card/strength/Way.ts' {
  interface Owner {
    /** Another player's card has it in `simpleinfo`. */
    readonly blessing?: Blessing;
  }
}

const WHOLE = 10_000;

/** The next use of stones: how many it takes, and whether the grade allows it. */
export function nextStoneStep({ grade, stone }: Blessing): { cost: number; allowed: boolean } | undefined {
  const next = BlessingTpl.all.find(({ id }) => id > stone);
  return next && { cost: next.id - stone, allowed: next.id <= (BlessingGradeTpl.peek(grade)?.stoneCnt ?? 0) };
}

/** Of stones and grade together, in ten-thousandths. */
export const boostsOf = ({ grade, stone }: Blessing): AttrEntry[] =>
  AttrType.combineAttrs(BlessingTpl.peek(stone)?.upAttr ?? [], BlessingGradeTpl.peek(grade)?.upAttr ?? []);

function boosted(attrs: readonly AttrEntry[], boosts: readonly AttrEntry[]): AttrEntry[] {
  const byType = AttrType.arr2Dic(boosts);
  return attrs.map(({ type, value }) => ({ type, value: Math.floor((value * (WHOLE + (byType[type] ?? 0))) / WHOLE) }));
}

/** What each hero has of it, the lowest type first. */
export function blessedAttrs(blessing: Blessing): AttrEntry[] {
  const { lev, grade, stone } = blessing;
  const rows = [BlessingLevTpl.peek(lev), BlessingGradeTpl.peek(grade), BlessingTpl.peek(stone)];
  const sums = AttrType.addAttrs(
    {},
    rows.flatMap((row) => row?.attrs ?? []),
  );
  return boosted(Object.values(sums), boostsOf(blessing));
}

export const blessingBonus: Way = {
  name: '祝福',
  kind: AttrDisType.ALL_CARD,
  attrs(_hero, { blessing, simpleinfo }) {
    if (blessing) return blessedAttrs(blessing);
    const { blessinglv: lev, blessingrank: grade = 0, blessingstone: stone = 0 } = simpleinfo ?? {};
    return lev === undefined ? [] : blessedAttrs({ lev, grade, stone });
  },
};
