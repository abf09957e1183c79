/*
 * Keeps how far each kind of hero has been awakened, as pairs of sign (`key`) and level (`val`); a
 * kind without a pair is at 0. A player's pairs come from his record, which `awaken` changes one
 * step at a time, while a resident's are made up from his level. Both are read through
 * `awakeningsOf`.
 */
import { CardCmd } from '#features/card/CardCmd';
import { awakeningAt } from '#features/card/cardMain/awakenRules';
import type { stTwoVal } from '#game/kyr/netconnection/command';
import { castOf, heroesOf, heroStars } from '../card/index.ts';
import { did, FunID, facet, kept, need, needOpen, type Player, pay } from '../kit/index.ts';
import { levelOf } from '../role.ts';

declare module '../kit/deeds.ts' {
  interface Deeds {
    /** `of` is the sign. */
    awakenedHero: { level: number };
  }
}

const Code = { CLOSED: 1, NO_SUCH_HERO: 2, TOP_LEVEL: 3, LEVEL_TOO_LOW: 4, ITEMS_SHORT: 5 } as const;

const recordOf = kept('cardAwaken', () => ({ kinds: [] as stTwoVal[] }));

/** The level of each kind that somebody has awakened. */
export const awakeningsOf = facet<stTwoVal[]>('cardAwaken', {
  player: (player) => recordOf(player).kinds,
  resident(resident, chance) {
    const { level } = resident;
    return castOf(resident).flatMap(({ cardid }) => {
      const key = heroStars.row(cardid).sign;
      let val = 0;
      // Climbs as long as there is a next step and his level allows it: with steps at 50, 60 and
      // 70, level 65 stops at 2. What he has is then drawn from 0 up to that.
      while (level >= (awakeningAt(key, val + 1)?.playerLevel ?? Number.POSITIVE_INFINITY)) val++;
      val = chance.between(0, val);
      return val ? { key, val } : [];
    });
  },
});

export function tellAwakenings(player: Player): void {
  player.send(CardCmd.MSG_CARD_AWAKE, { datas: awakeningsOf(player) });
}

export function awaken(player: Player, sign: number): void {
  needOpen(player, FunID.CARD_AWAKENING, Code.CLOSED);
  const hasOne = heroesOf(player).some(({ cardid }) => heroStars.row(cardid).sign === sign);
  need(hasOne, Code.NO_SUCH_HERO);
  const record = recordOf(player);
  const level = record.kinds.find(({ key }) => key === sign)?.val ?? 0;
  const next = need(awakeningAt(sign, level + 1), Code.TOP_LEVEL);
  need(levelOf(player) >= next.playerLevel, Code.LEVEL_TOO_LOW);
  // Comes after the other checks, so nothing is taken for an awakening that they refuse.
  pay(player, next.cost, Code.ITEMS_SHORT);
  const entry = { key: sign, val: next.level };
  // The old pair goes out as the new one comes in, so a sign doesn't stand twice.
  record.kinds = [...record.kinds.filter(({ key }) => key !== sign), entry];
  player.send(CardCmd.MSG_CARD_AWAKE, { datas: [entry] });
  did(player, 'awakenedHero', { of: sign, level: next.level });
  did(player, 'strengthChanged');
}
