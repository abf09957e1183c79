// What comes out of a draw: the rows that the windows of rates show, and nothing else.

import { Camp } from '#features/card/Camp';
import { isStarWish } from '#features/summon/SummonType';
import { drawsToGuarantee } from '#features/summon/summonState';
import { SummonProTpl } from '#features/summon/tpl/SummonProTpl';
import { SummonTpl } from '#features/summon/tpl/SummonTpl';
import { ItemType } from '#game/resource/pattern/ItemKind';
import { heroKinds, heroStars } from '../card/index.ts';
import { type Chance, type Goods, items, table } from '../kit/index.ts';

/**
 * The notes say which rates a kind draws by, of which camps only, which function has to be open for it, which event it belongs
 * to, and after how many days of that its counts begin anew, if they do before the next run.
 */
export const summons = table(SummonTpl, {
  group: '#概率组|d',
  camps: '#阵营|s',
  funcId: '#功能|d',
  event: '#活动|d',
  turnDays: '#几日一轮|d',
});
export type Summon = (typeof summons.all)[number];
type Rate = SummonProTpl;
export type Prize = Pick<Rate, 'itemID' | 'count' | 'star'>;

/** How a player's guarantee stands: the draws since his last hero of the best star, and how many of those he has had. */
export interface Pity {
  inevtime: number;
  inevgottime: number;
}

/** A prize that is certain to come, and within how many draws. */
export interface Target {
  prize: Prize;
  drawsLeft(pity: Pity): number;
}

const rates = table(SummonProTpl);
const pools = new Map<Summon, readonly Rate[]>();

/** The hero at its star that a rate gives, if it gives a whole one. */
export function heroOf({ itemID }: Prize) {
  const { type, cardID } = items.row(itemID);
  return type === ItemType.CARD ? heroStars.get(cardID) : undefined;
}

function bestOf(pool: readonly Rate[]): Rate[] {
  const whole = pool.filter(({ patch }) => !patch);
  const top = Math.max(...whole.map(({ star }) => star));
  return whole.filter(({ star }) => star === top);
}

/** Empty for a kind that has no rates. The star summon draws only the best of its camp. */
export function poolOf(summon: Summon): readonly Rate[] {
  let pool = pools.get(summon);
  if (!pool) {
    const camps = summon.camps ? summon.camps.split('_').map(Number) : [Camp.ALL];
    pool = rates.all.filter(
      ({ type, camp }) => type === summon.group && Camp.widen(camp).some((one) => camps.includes(one)),
    );
    if (isStarWish(summon.type)) pool = bestOf(pool);
    pools.set(summon, pool);
  }
  return pool;
}

/** Of those who can be wished for, the wished hero comes for all of his camp. */
function granted(rate: Rate, pool: readonly Rate[], wishes: readonly number[]): Rate {
  const hero = heroOf(rate);
  if (!hero || !heroKinds.row(hero.sign).wish) return rate;
  return pool.find((other) => other.camp === rate.camp && wishes.includes(heroOf(other)?.sign ?? 0)) ?? rate;
}

/** Draws so many times, and moves the guarantee on. */
export function drawFrom(
  summon: Summon,
  count: number,
  chance: Chance,
  pity: Pity,
  wishes: readonly number[] = [],
): Rate[] {
  const pool = poolOf(summon);
  const best = bestOf(pool);
  return Array.from({ length: count }, () => {
    const left = drawsToGuarantee(summon, pity);
    const rate = chance.pick(left === 1 ? best : pool, ({ oppo }) => oppo);
    if (left && best.includes(rate)) Object.assign(pity, { inevtime: 0, inevgottime: pity.inevgottime + 1 });
    else if (left) pity.inevtime++;
    return wishes.length ? granted(rate, pool, wishes) : rate;
  });
}

/** Draws so many times towards a target. One that comes early by luck counts too. */
export function drawTowards(target: Target, summon: Summon, count: number, chance: Chance, pity: Pity): Prize[] {
  return Array.from({ length: count }, () => {
    const prize = target.drawsLeft(pity) <= 1 ? target.prize : chance.pick(poolOf(summon), ({ oppo }) => oppo);
    const isTarget = prize.itemID === target.prize.itemID && prize.count >= target.prize.count;
    Object.assign(
      pity,
      isTarget ? { inevtime: 0, inevgottime: pity.inevgottime + 1 } : { inevtime: pity.inevtime + 1 },
    );
    return prize;
  });
}

/** All that some kinds of draws can leave a player with. */
export const yieldOf = (isMeant: (type: number) => boolean): Goods =>
  summons.all
    .filter(({ type }) => isMeant(type))
    .map((summon) => [summon.getSrc, poolOf(summon).map(({ itemID, count }): Goods => [itemID, count])]);
