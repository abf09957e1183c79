// What the arenas give for places and for fights.
import { bandOf, chestsAt, isDue } from '#features/arena/arenaRules';
import { ArenaRwdTpl } from '#features/arena/tpl/ArenaRwdTpl';
import { ArenaTpl } from '#features/arena/tpl/ArenaTpl';
import { type Goods, give, need, type Player, table } from '../kit/index.ts';
import type { StandingsRules } from './Standings.ts';

const ChestCode = { NO_SUCH: 1, NOT_YET: 2, OPENED: 4, NOT_NEXT: 5 };

const bands = table(ArenaTpl);
const chests = table(ArenaRwdTpl);

/** Of an `ArenaType`. */
const bandsOf = (type: number): readonly ArenaTpl[] => bands.rows(type);

/** Of an `ArenaBoxType`. */
export const chestsOf = (type: number): ArenaRwdTpl[] => chests.all.filter((row) => row.type === type);

export const prizesByPlace = (type: number): Pick<StandingsRules, 'daily' | 'season'> => ({
  daily: (place) => bandOf(bandsOf(type), place)?.rwd4Daily,
  season: (place) => bandOf(bandsOf(type), place)?.rwd4Version,
});

export function fightPrize(type: number, win: boolean): Goods {
  const { rwd4Suc, rwd4Lose } = bandsOf(type)[0]!;
  return win ? rwd4Suc : rwd4Lose;
}

/** What a season's fights have earned, and lies in its chests unopened. */
export const leftInChests =
  (type: number): NonNullable<StandingsRules['unopened']> =>
  ({ fights, chest }) =>
    chestsAt(chestsOf(type), fights, chest)
      .filter(isDue)
      .map(({ tpl }) => tpl.rwd);

/** Whatever can be earned in an arena. */
export const allPrizes = (type: number, boxType: number): Goods => [
  bandsOf(type).map(({ rwd4Daily, rwd4Version }) => [rwd4Daily, rwd4Version]),
  chestsOf(boxType).map(({ rwd }) => rwd),
  fightPrize(type, true),
];

/** Opens the next chest of a season, and gives the lots for the answer. */
export function openChest(player: Player, type: number, id: number, season: { fights: number; chest: number }) {
  const all = chestsAt(chestsOf(type), season.fights, season.chest);
  const chest = need(
    all.find(({ tpl }) => tpl.id === id),
    ChestCode.NO_SUCH,
  );
  need(!chest.hasGet, ChestCode.OPENED);
  need(chest.canGet, ChestCode.NOT_YET);
  need(chest === all.find(isDue), ChestCode.NOT_NEXT);
  season.chest = id;
  return give(player, chest.tpl.rwd);
}
