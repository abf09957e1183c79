// What is remembered of a player, and how he stands in a season.

import { Pioneer } from '#features/dragonVein/DragonVeinCmd';
import { gatheredBy } from '#features/dragonVein/mineRules';
import { RankID } from '#features/rank/RankID';
import { getRankRwdByRankType, rangeOf } from '#features/rank/rankRewards';
import type { Id } from '#game/kyr/netconnection/Id';
import { FunID, type Goods, HOUR, isOpen, kept, type Person, type Player, Resident, type Zone } from '../kit/index.ts';
import { sendMail } from '../mail/index.ts';
import { placesIn } from '../rank/rankings.ts';
import { mayDig } from './holdings.ts';
import { seasonOf } from './season.ts';
import { pioneers } from './tables.ts';

/** What the keenest residents dig in an hour, for each of their levels: the stronger their heroes, the more mines they hold. */
const RESIDENTS_RATE = 3;

export interface Fight {
  /** A `RecordType`. */
  type: number;
  mineId: number;
  winside: number;
  thetime: number;
  /** Its replay; 0 if there was no battle. */
  logOnlyId: number;
}

export const minerOf = kept('dragonVein', () => ({
  enemies: [] as Id[],
  fights: [] as Fight[],
  /** What he has dug and plundered, by season. */
  scores: {} as Record<number, number>,
  /** The season in which he has last used the free addition. */
  freeUsedIn: 0,
  /** When each pioneer was last claimed. */
  claimed: {} as Record<number, number>,
  /** The veteran's past in the mines is made up when he first looks. */
  hasPast: false,
}));

export function addScore(player: Player, amount: number, at = player.now): void {
  const { scores } = minerOf(player);
  const { begin } = seasonOf(player.zone, at);
  scores[begin] = (scores[begin] ?? 0) + amount;
}

/** In the season of a moment. */
export function scoreOf(person: Person, at = person.zone.game.clock.seconds): number {
  const { zone } = person;
  const { begin, end } = seasonOf(zone, at);
  if (!(person instanceof Resident)) return minerOf(person).scores[begin] ?? 0;
  if (!mayDig(person, begin)) return 0;
  const hours = Math.floor(Math.max(0, Math.min(end, zone.game.clock.seconds) - begin) / HOUR);
  const diligence = zone.chance(person.id, 'dragonVein', zone.dayOf(begin)).between(30, 100) / 100;
  return Math.floor(hours * RESIDENTS_RATE * person.levelBy(begin) * person.zeal ** 2 * diligence);
}

/** Since when a pioneer has gathered for somebody: they begin anew with each season, and not before he has come. */
export const gatheringSince = (player: Player, id: number, begin: number): number =>
  Math.max(minerOf(player).claimed[id] ?? 0, begin, player.role.created);

/** What the pioneers have gathered in a season, and nobody has claimed. The elite one works for those who have paid for its book. */
export function mailPioneers(player: Player, season: number, isPaid: boolean): void {
  if (!isOpen(player, FunID.DRAGON_VEIN)) return;
  const { begin, end } = seasonOf(player.zone, season);
  const jade = pioneers.all.flatMap((pioneer): Goods[] => {
    if (pioneer.id === Pioneer.ELITE && !isPaid) return [];
    const { amount } = gatheredBy(pioneer, end - gatheringSince(player, pioneer.id, begin));
    return amount ? [[pioneer.item, amount]] : [];
  });
  const text = '赛季结束，开拓者把没人领的龙玉都背回来了，随信奉上。';
  if (jade.length) sendMail(player, { title: '开拓者收成', text, goods: jade });
}

/** Pays all who have dug in a season, there or away. Its scores are kept until the next is over, for the zones next door. */
export function payForSeason(zone: Zone, season: number): void {
  const { begin } = seasonOf(zone, season);
  const miners = zone.playersSince(zone.dayOf(begin)).filter((player) => minerOf(player).scores[begin]);
  if (!miners.length) return;
  const places = placesIn(zone, RankID.DRAGON_VEIN, (person) => scoreOf(person, begin));
  for (const player of miners) {
    const { scores } = minerOf(player);
    const place = places(player);
    const goods = rangeOf(getRankRwdByRankType(RankID.DRAGON_VEIN), place)?.rwd;
    const text = `上个赛季你采得龙玉${scores[begin]}，排在第${place}名。`;
    if (goods) sendMail(player, { title: '龙脉赛季奖励', text, goods });
    for (const past of Object.keys(scores).map(Number)) if (past < begin) delete scores[past];
  }
}
