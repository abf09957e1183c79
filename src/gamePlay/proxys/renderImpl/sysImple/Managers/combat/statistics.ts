// Who did how much in a battle. The server doesn't say: it is summed up from the report.
import type { pbCardObjOnMap, pbFightResult, pbTargets } from '#game/kyr/netconnection/command';
import { CombatCardType, ResolveEffType, Side } from './CombatConst.ts';
import { roundsOf } from './report.ts';

export const ValueType = { HEAL: 1, DMG: 2, SUFFER: 3 } as const;

export interface CombatValue {
  type: number;
  value: number;
  /** The most of its kind on the same side. */
  maxValue: number;
}

interface Sums {
  unit: pbCardObjOnMap;
  dmg: number;
  heal: number;
  suffer: number;
}

export interface Statistics extends Sums {
  dmgMVP: boolean;
  healMVP: boolean;
  sufferMVP: boolean;
  values: CombatValue[];
}

/** Of the left side and of the right, by their places. Relics and those who join later have none. */
export function statisticsOf(report: pbFightResult): [left: Statistics[], right: Statistics[]] {
  const all = sumUp(report).sort((a, b) => a.unit.cardpos - b.unit.cardpos);
  const side = (which: number) => rank(all.filter(({ unit }) => unit.side === which));
  return [side(Side.LEFT), side(Side.RIGHT)];
}

function sumUp(report: pbFightResult): Sums[] {
  const fighters = report.carobjs.filter(({ cardType }) => cardType !== CombatCardType.GODWEAPON);
  const sums = new Map(fighters.map((unit) => [unit.tmpid, { unit, dmg: 0, heal: 0, suffer: 0 }]));
  const add = (tmpid: number, kind: 'dmg' | 'heal' | 'suffer', change: number) => {
    const entry = sums.get(tmpid);
    if (entry) entry[kind] += Math.abs(change);
  };

  /** Before a round statuses act: what they heal counts for the healed. */
  function countStatus(giver: number, { target, triggerTargets }: pbTargets): void {
    const results = target && sums.has(target.tmpid) ? [target, ...triggerTargets] : triggerTargets;
    for (const { tmpid, changehp } of results) {
      const change = Number(changehp);
      add(tmpid, change > 0 ? 'heal' : 'suffer', change);
      if (change < 0) add(giver, 'dmg', change);
    }
  }

  function countAction(actor: number, { target, triggerTargets }: pbTargets): void {
    const count = (cause: number, tmpid: number, change: number) => {
      add(cause, change > 0 ? 'heal' : 'dmg', change);
      if (change < 0) add(tmpid, 'suffer', change);
    };
    if (target) count(actor, target.tmpid, Number(target.changehp));
    if (target && Number(target.changehp) < 0 && !sums.has(target.tmpid)) return;
    for (const { prottmpid, tmpid, changehp, effecttype } of triggerTargets) {
      // a guard names him whom he shields, who has done nothing to him
      const cause = effecttype === ResolveEffType.SHARE_PAIN ? actor : prottmpid;
      count(cause, tmpid, Number(changehp));
    }
  }

  for (const { before, infos } of roundsOf(report)) {
    for (const detail of before) for (const targets of detail.infos) countStatus(detail.tmpid, targets);
    for (const detail of infos) for (const targets of detail.infos) countAction(detail.tmpid, targets);
  }
  return [...sums.values()];
}

function rank(side: readonly Sums[]): Statistics[] {
  if (!side.length) return [];
  const best = (kind: 'dmg' | 'heal' | 'suffer') => side.reduce((top, one) => (one[kind] > top[kind] ? one : top));
  const [striker, healer, shield] = [best('dmg'), best('heal'), best('suffer')];
  return side.map((one) => ({
    ...one,
    dmgMVP: one === striker,
    healMVP: one === healer,
    sufferMVP: one === shield,
    values: [
      { type: ValueType.DMG, value: one.dmg, maxValue: striker.dmg },
      { type: ValueType.HEAL, value: one.heal, maxValue: healer.heal },
      { type: ValueType.SUFFER, value: one.suffer, maxValue: shield.suffer },
    ],
  }));
}
