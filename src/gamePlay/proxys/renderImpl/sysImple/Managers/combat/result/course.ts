// What a result tells of a battle beside its name.
import type { pbFightResult } from '#game/kyr/netconnection/command';
import { CombatCardType, Side } from '../CombatConst.ts';
import { InsTpl } from '../InsTpl.ts';
import { detailsOf, isOfShield, resultsOf, roundsOf } from '../report.ts';

const FIGHTERS: ReadonlySet<number> = new Set([CombatCardType.HERO, CombatCardType.MONSTER]);

/** Against which player it was. */
export function rivalIn(report?: pbFightResult): string[] {
  const name = report && InsTpl.peek(report.insid)?.isPVP && report.rightside?.szName;
  return name ? [`对阵 ${name}`] : [];
}

/** How a series stood. */
export const scoreInWords = (score: string): string => `比分 ${score}`;

/** Why it was lost though not everybody had fallen: the rounds were over. */
export function timeoutIn(report?: pbFightResult | null): string[] {
  const maxRound = report && InsTpl.peek(report.insid)?.maxRound;
  return maxRound && hasRunOut(report, maxRound) ? [`${maxRound}回合打完仍未取胜，判进攻方负`] : [];
}

function hasRunOut(report: pbFightResult, maxRound: number): boolean {
  return !report.win && roundsOf(report).length >= maxRound && isStanding(report, Side.LEFT);
}

/** Whether the foes still stand after a victory: it was the damage that counted. */
export const foesStand = (report: pbFightResult): boolean => report.win && isStanding(report, Side.RIGHT);

/** Whether anybody of a side is left at the end. */
function isStanding(report: pbFightResult, ofSide: number): boolean {
  const fighters = report.carobjs.filter(({ side, cardType }) => side === ofSide && FIGHTERS.has(cardType));
  const hp = new Map(fighters.map(({ tmpid, nowhp }) => [tmpid, Number(nowhp)]));
  for (const result of detailsOf(report).flatMap(resultsOf)) {
    const { tmpid, changehp, finalhp } = result;
    if (Number(changehp) && !isOfShield(result) && hp.has(tmpid)) hp.set(tmpid, Number(finalhp));
  }
  return [...hp.values()].some((left) => left > 0);
}
