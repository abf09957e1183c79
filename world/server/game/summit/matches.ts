// A match of the league: the team that wins a battle stays, with its wounds, until one side has none left.

import { winsIn } from '#features/summit/summitRules';
import type { Partly, pbFightResult, stSummitSingleBriefing } from '#game/kyr/netconnection/command';
import { carried, compose, type Fought, instances, type Side } from '../combat/index.ts';
import type { Chance, Zone } from '../kit/index.ts';
import { briefingsOf, keepBattle } from '../video/records.ts';

const INS = 2029;

interface Match {
  battles: Fought[];
  reports: Partly<pbFightResult>[];
  /** Of each battle: 1 if the left side has won, -1 if the right, 0 if both still stood when the rounds ran out. */
  results: number[];
  win: boolean;
}

export interface MatchRecord extends Pick<Match, 'results' | 'win'> {
  fights: number[];
  changescore: number;
}

function resultOf({ outcome: { win, left } }: Fought): number {
  if (win) return 1;
  return Object.values(left.hp).some((share) => share > 0) ? 0 : -1;
}

/** After a draw both teams leave. */
export function playMatch(lefts: readonly Side[], rights: readonly Side[], chance: Chance, time: number): Match {
  const [left, right] = [[...lefts], [...rights]];
  const battles: Fought[] = [];
  while (left[0] && right[0]) {
    const battle = compose({ ins: INS, left: left[0], right: right[0] }, chance, time);
    const result = resultOf(battle);
    battles.push(battle);
    if (result > 0) left[0] = carried(left[0], battle.outcome.left.hp);
    else left.shift();
    if (result < 0) right[0] = carried(right[0], battle.outcome.right.hp);
    else right.shift();
  }
  const results = battles.map(resultOf);
  const [wins, losses] = winsIn(results);
  return { battles, reports: battles.map(({ report }) => report), results, win: wins > losses };
}

/** Keeps its battles for replays. */
export const recordOf = (zone: Zone, { battles, results, win }: Match, changescore: number): MatchRecord => ({
  fights: battles.map((battle) => keepBattle(zone, instances.row(INS).combatType, battle).fightindex),
  results,
  win,
  changescore,
});

/** Those whose battles can still be watched. Clients take the last battle's winner for that of the match, so a draw names him. */
export const asBriefings = (zone: Zone, records: readonly MatchRecord[]): Partly<stSummitSingleBriefing>[] =>
  records.flatMap(({ fights, results, win, changescore }) => {
    const briefing = briefingsOf(zone, fights).map((one, i) => (results[i] ? one : { ...one, winside: Number(!win) }));
    return briefing.length === fights.length ? { briefing, changescore, fightresult: results } : [];
  });
