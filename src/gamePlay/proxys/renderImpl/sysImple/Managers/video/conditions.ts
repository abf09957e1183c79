import type { pbFightBriefing, pbFightBriefingPlayer } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { FightType } from './VideoCmd.ts';
import type { VideoTpl } from './VideoTpl.ts';

// What the list of a tab can be narrowed down to: "0" for all, a number, or a range such as "1_10".

const Text = { LEVEL: 374, ALL: 1160, PLACE: 1161, BEYOND: 1162, BELOW: 1163 };
const ALL = '0';

type Party = Pick<pbFightBriefingPlayer, 'racerank' | 'level'>;

interface Filter {
  by: keyof Party;
  unit: number;
  /** What a single number means, and the word for it. */
  outside(value: number, bound: number): boolean;
  word: number;
}

const FILTERS: Readonly<Record<number, Filter>> = {
  [FightType.ARENA]: {
    by: 'racerank',
    unit: Text.PLACE,
    word: Text.BEYOND,
    outside: (place, bound) => !place || place > bound,
  },
  [FightType.FIGHT]: { by: 'level', unit: Text.LEVEL, word: Text.BELOW, outside: (level, bound) => level < bound },
};

/** Those of a tab. Only records that tell places or levels can be told apart. */
export const conditionsOf = ({ type, con }: VideoTpl): string[] => (FILTERS[type] ? con.split('|') : [ALL]);

export function passes({ resulttype, leftPlayer, rightPlayer }: pbFightBriefing, condition = ALL): boolean {
  const filter = FILTERS[resulttype];
  if (!filter || condition === ALL) return true;
  const [from = 0, to] = condition.split('_').map(Number);
  return [leftPlayer, rightPlayer]
    .map((party) => party?.[filter.by] ?? 0)
    .some((value) => (to ? value >= from && value <= to : filter.outside(value, from)));
}

export function getDesc(type: number, condition: string): string {
  const filter = FILTERS[type];
  if (!filter || condition === ALL) return StrTools.toStr(Text.ALL);
  const words = condition.replace('_', '-') + StrTools.toStr(filter.unit);
  return condition.includes('_') ? words : words + StrTools.toStr(filter.word);
}
