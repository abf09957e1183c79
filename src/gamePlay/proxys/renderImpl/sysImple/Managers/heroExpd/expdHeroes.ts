import type { stSyncHeroList } from '#game/kyr/netconnection/command';
import { bagCards } from '../card/bagQueries.ts';
import { Card } from '../card/cardBase/Card.ts';
import { guest, hireInfoOf } from '../card/hiredHeroes.ts';

const UNHURT = { hpnow: 100, hpMax: 100, hireOnlyId: 0 };

/** Who is with the expedition: those who have fought in it, the player's others from a level on, and the hired. */
export function expeditionHeroes({ myHeros, hireHrros }: stSyncHeroList, leastLevel: number): Card[] {
  const fought = new Map(myHeros.map(hireInfoOf).map((ext) => [ext.hero.cardonlyid, ext]));
  const own = bagCards()
    .filter(({ OnlyID, Level }) => fought.has(OnlyID) || Level >= leastLevel)
    .sort((a, b) => Number(fought.has(b.OnlyID)) - Number(fought.has(a.OnlyID)))
    .map(({ Data, OnlyID }) =>
      Object.assign(new Card(Data), { ext: { ...(fought.get(OnlyID) ?? UNHURT), hero: Data } }),
    );
  return [...own, ...hireHrros.map((entry) => guest(hireInfoOf(entry), false))];
}

/** Whether anybody has more of his hit points than before. */
export function areBetter(before: stSyncHeroList, now: stSyncHeroList): boolean {
  const shares = ({ myHeros, hireHrros }: stSyncHeroList) =>
    new Map(
      [...myHeros, ...hireHrros].map(({ hero, hpnow, hpMax }) => [hero?.cardonlyid, Number(hpnow) / Number(hpMax)]),
    );
  const then = shares(before);
  return [...shares(now)].some(([id, share]) => share > (then.get(id) ?? 1));
}
