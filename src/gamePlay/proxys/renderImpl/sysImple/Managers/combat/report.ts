// How to read a report. Nothing here, or anywhere else, writes to one.
import type { pbEffectDetail, pbFightResult, pbSingleRound, pbSingletarget } from '#game/kyr/netconnection/command';
import { DmgType } from './DmgType.ts';

export const roundsOf = (report: pbFightResult): readonly pbSingleRound[] => report.newrounds?.rounds ?? [];

/** Whether both are of one battle. A preview has no time, and may be seen again. */
export const isSameBattle = (one: pbFightResult, other: pbFightResult): boolean =>
  one.fighttime > 0 &&
  one.fighttime === other.fighttime &&
  one.insid === other.insid &&
  JSON.stringify(one.newrounds) === JSON.stringify(other.newrounds);

/** All that happens from a round on, in its order. */
export const detailsOf = (report: pbFightResult, fromRound = 1): pbEffectDetail[] =>
  roundsOf(report)
    .slice(Math.max(0, fromRound - 1))
    .flatMap(({ before, infos }) => [...before, ...infos]);

/** What a detail did to anybody: each target, followed by what that set off. */
export const resultsOf = ({ infos }: pbEffectDetail): pbSingletarget[] =>
  infos.flatMap(({ target, triggerTargets }) => (target ? [target, ...triggerTargets] : triggerTargets));

/** Whether its numbers are those of a shield rather than hit points. */
export const isOfShield = ({ damagemask }: pbSingletarget): boolean =>
  DmgType.hasType(damagemask, DmgType.SHIELD | DmgType.SHIELD_DEL);

/** Whether a bar ends at `finalhp`. What is dodged or only brings a status tells nothing of it. */
export const changesBar = ({ changehp, damagemask }: pbSingletarget): boolean =>
  Number(changehp) !== 0 || DmgType.hasType(damagemask, DmgType.SHIELD_DEL);

/** The parts of a change by shares of 10000. They always add up to it. */
export function splitChange(change: number, shares: readonly number[], parts: number): number[] {
  let left = change;
  return Array.from({ length: parts }, (_, i) => {
    const share = Math.ceil((change * (shares[i] || 0)) / 10_000) || 0;
    const part = i === parts - 1 || Math.abs(share) > Math.abs(left) ? left : share;
    left -= part;
    return part;
  });
}
