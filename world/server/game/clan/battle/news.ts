// Who has looked at the map is told what changes on it.
import { ClanBattleCmd } from '#features/clan/battle/cmd/ClanBattleCmd';
import { did, Known, type Player } from '../../kit/index.ts';
import { sendMail } from '../../mail/index.ts';
import { asCity, asHeroes, asStanding } from './records.ts';
import { type City, soldierOf, type War } from './War.ts';

declare module '../../kit/deeds.ts' {
  interface Deeds {
    defeatedWarTeam: Plain;
  }
}

interface Seen {
  standing: string;
  cities: string[];
}

/** What he was last told on this line: of the map, and of his heroes, for whom he asks first. */
const seen = new WeakMap<Player, Seen>();
const dutiesTold = new WeakMap<Player, string>();

/** How many writs he has seen bid for each city. */
const seenBids = new Known<ReadonlyMap<number, number>>();
const writsFor = ({ bid }: City): number => bid?.writs ?? 0;

/** Whether he has seen what is bid for a city. If not, the next bid costs more than he knows. */
export const knowsBid = (player: Player, city: City): boolean =>
  [undefined, writsFor(city)].includes(seenBids.of(player)?.get(city.id));

export const isWatching = (player: Player): boolean => seen.has(player);
export function stopWatching(player: Player): void {
  seen.delete(player);
  dutiesTold.delete(player);
}

/** Tells the cities that have changed; all of the map if he asks for it, or if the guild's own figures have. */
export function tellMap(war: War, player: Player, guild: number, whole = false): void {
  const figures = asStanding(war, player, guild);
  const cities = war.cities.map((city) => asCity(war, city, guild));
  const before = seen.get(player);
  const now = { standing: JSON.stringify(figures), cities: cities.map((city) => JSON.stringify(city)) };
  const citys = cities.filter((_, i) => now.cities[i] !== before?.cities[i]);
  seen.set(player, now);
  if (whole || now.standing !== before?.standing) player.send(ClanBattleCmd.RET_MAINUI, { ...figures, cities });
  else if (citys.length) player.send(ClanBattleCmd.RET_CLAN_OPT, { citys });
  else return;
  seenBids.tell(player, new Map(war.cities.map((city) => [city.id, writsFor(city)])));
}

/** Tells his heroes if he asks for them, or if any has set out, fought or come home. */
export function tellHeroes(war: War, player: Player, asked = false): void {
  const { cards = [] } = asHeroes(war, player);
  const duties = cards.map((hero) => `${hero.info?.cardonlyid} ${hero.lock} ${hero.resVal}`).join();
  const before = dutiesTold.get(player);
  if (!asked && (before === undefined || before === duties)) return;
  player.send(ClanBattleCmd.RET_HERO_BAGS, { cards });
  dutiesTold.set(player, duties);
}

/** Hands over what the war has kept for him while it caught up. */
export function deliver(player: Player): void {
  const { letters, victories } = soldierOf(player);
  for (const { time, ...letter } of letters.splice(0)) sendMail(player, letter, time);
  const count = victories.splice(0).filter((time) => player.zone.dayOf(time) === player.zone.day).length;
  if (count) did(player, 'defeatedWarTeam', { count });
}
