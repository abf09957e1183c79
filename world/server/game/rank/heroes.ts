// The best heroes of everybody, which rankings ask for by the hundred.

import { HERO_RANKS } from '#features/rank/RankID';
import { contendersOf, type HeldHero, heroKinds, heroStars, rate } from '../card/index.ts';
import { kept, type Person, type Player, Resident } from '../kit/index.ts';
import type { Score } from './rankings.ts';

/** With no more players than these there, everybody's heroes are always up to date. */
const FEW = 10;

/** A player's best hero of each camp, when they were last rated: that takes long. */
const NAME = 'rank.heroes';
const unrated = () => ({ isStale: true, scores: {} as Record<number, Score> });
const bestOf = kept(NAME, unrated);

const campOf = ({ cardid }: HeldHero) => heroKinds.row(heroStars.row(cardid).sign).camp;

function bestIn(person: Person, camp: number): Score {
  const heroes = contendersOf(person, (hero) => campOf(hero) === camp);
  return rate(heroes, person)
    .map(({ held, power }): Score => ({ hero: held, dwValue: power }))
    .reduce((best, one) => (one.dwValue > best.dwValue ? one : best), { dwValue: 0 });
}

export function heroesChanged(player: Player): void {
  bestOf(player).isStale = true;
}

export function rateHeroes(player: Player): void {
  if (!bestOf(player).isStale) return;
  const scores = [...HERO_RANKS.values()].map((camp) => [camp, structuredClone(bestIn(player, camp))]);
  // who asks may only be reading
  player.game.world.store.set(`${NAME}.${player.id}`, { isStale: false, scores: Object.fromEntries(scores) });
}

/** Others see the heroes of a player who is there as he himself has last looked at a ranking. */
export function bestOfCamp(person: Person, camp: number): Score {
  if (person instanceof Resident) return bestIn(person, camp);
  const { game, id } = person;
  // what is only looked at needn't be held against the save
  const lookUp = () => game.world.store.peek<ReturnType<typeof unrated>>(`${NAME}.${id}`);
  const known = lookUp();
  const mayWait =
    known?.scores[camp] && game.players.size > FEW && game.players.has(id) && game.features.asking?.id !== id;
  if (known?.isStale !== false && !mayWait) rateHeroes(person);
  return lookUp()!.scores[camp]!;
}
