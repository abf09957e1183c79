import type { pbFightBriefing, pbFightBriefingPlayer } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { FightType } from './VideoCmd.ts';
import type { VideoTpl } from './VideoTpl.ts';

// What the list of a tab can be narrowed down to: "0" for all, a number, or a range such as "1_10".

const Text = { LEVEL: 374, ALL: 1160, PLACE: 1161, BEYOND: 1162, BELOW: 1163, SELECTION: 1164, KNOCKOUT: 1165 };
const ALL = '0';
/** The parts of a championship, by `championleagueperiod`. */
const PERIODS: Readonly<Record<string, number>> = { 1: Text.SELECTION, 2: Text.KNOCKOUT };

interface Filter {
  takes(record: pbFightBriefing, from: number, to?: number): boolean;
  describe(condition: string): string;
}

/** By a figure of either party. A single number means what lies `outside` it, and `word` says so. */
const byParty = (
  by: keyof Pick<pbFightBriefingPlayer, 'racerank' | 'level'>,
  unit: number,
  word: number,
  outside: (value: number, bound: number) => boolean,
): Filter => ({
  takes: ({ leftPlayer, rightPlayer }, from, to) =>
    [leftPlayer, rightPlayer]
      .map((party) => party?.[by] ?? 0)
      .some((value) => (to ? value >= from && value <= to : outside(value, from))),
  describe(condition) {
    const words = condition.replace('_', '-') + StrTools.toStr(unit);
    return condition.includes('_') ? words : words + StrTools.toStr(word);
  },
});

const FILTERS: Readonly<Record<number, Filter>> = {
  [FightType.ARENA]: byParty('racerank', Text.PLACE, Text.BEYOND, (place, bound) => !place || place > bound),
  [FightType.CHAPION]: {
    // a server that doesn't tell them apart must not leave an empty list
    takes: ({ championleagueperiod }, period) => !championleagueperiod || championleagueperiod === period,
    describe: (period) => StrTools.toStr(PERIODS[period]!),
  },
  [FightType.FIGHT]: byParty('level', Text.LEVEL, Text.BELOW, (level, bound) => level < bound),
};

/** Those of a tab. Only records of some kinds can be told apart. */
export const conditionsOf = ({ type, con }: VideoTpl): string[] => (FILTERS[type] ? con.split('|') : [ALL]);

export function passes(record: pbFightBriefing, condition = ALL): boolean {
  const [from = 0, to] = condition.split('_').map(Number);
  return condition === ALL || (FILTERS[record.resulttype]?.takes(record, from, to) ?? true);
}

export const getDesc = (type: number, condition: string): string =>
  (condition !== ALL && FILTERS[type]?.describe(condition)) || StrTools.toStr(Text.ALL);
