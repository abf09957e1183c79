// The places of a season, and what its end pays for them.

import { RankID } from '#features/rank/RankID';
import { RankRwdTpl } from '#features/rank/tpl/RankRwdTpl';
import type { Id } from '#game/kyr/netconnection/Id';
import { lotsOf, type Player, table } from '../../kit/index.ts';
import type { War } from './War.ts';

const prizes = table(RankRwdTpl);

/**
 * Filtering first leaves out whoever has nothing, so a place is never given for 0, and it makes a
 * new array, so the sort leaves the caller's alone. Equal values keep their incoming order and
 * still get separate places: 5, 0, 9, 5 becomes 9, 5, 5 with places 1, 2 and 3.
 */
const ranked = <Key extends Id>(entries: { id: Key; value: number }[]) =>
  entries.filter(({ value }) => value > 0).sort((a, b) => b.value - a.value);

/** The guilds that have any, the best first. */
export const guildsBy = (war: War, figure: 'points' | 'activity') =>
  ranked(war.guilds.map(({ id }) => ({ id, value: war.campOf(id)[figure] })));

export const peopleByKills = ({ zone, state }: War) =>
  ranked([...zone.roles, ...zone.residents].map(({ id }) => ({ id, value: state.kills[id] ?? 0 })));

export function paySeason(war: War): void {
  const pay = (players: readonly Player[], type: number, what: string, index: number) => {
    // The index counts from 0 and the first row with a greater rank wins, so the rows must come
    // with their ranks ascending. With ranks 1 and 3, index 0 takes the first row, 1 and 2 the
    // second, and 3 gets nothing.
    const prize = prizes.rows(type).find(({ rank }) => index < rank)?.rwd;
    const text = `公会战本赛季结束了，${what}排在第${index + 1}名。`;
    if (prize) for (const player of players) war.post(player, `公会战${what}排行奖励`, text, lotsOf(prize));
  };
  for (const [i, { id }] of guildsBy(war, 'points').entries()) pay(war.soldiersOf(id), RankID.CLANWAR_RES, '积分', i);
  for (const [i, { id }] of guildsBy(war, 'activity').entries())
    pay(war.soldiersOf(id), RankID.CLANWAR_TASK, '活跃', i);
  const { players } = war.zone;
  // An id that isn't among the players still holds its place: the filter then gives an empty list,
  // and nobody is written to.
  for (const [i, { id }] of peopleByKills(war).entries()) {
    pay(
      players.filter((player) => player.id === id),
      RankID.CLANWAR_KILL,
      '击杀',
      i,
    );
  }
}
