import { FmtType, type LineUp, lineUpOf } from '../format/index.ts';
import { HOUR, MINUTE, type Player } from '../kit/index.ts';
import { occupy } from './fights.ts';
import { boardOf, cutTo, isTruce, raidOn } from './holdings.ts';
import { addScore, minerOf } from './miners.ts';
import { seasonOf } from './season.ts';
import { mines } from './tables.ts';

const Mine = { HELD: 1103, RAIDERS_USUAL: 3101 };
const HELD_MINUTES = 95;
/** Each was held by a lone guard: how many minutes ago he came, and was driven out. */
const LOST = [
  { id: 1104, came: 130, raid: 50 },
  { id: 1106, came: 170, raid: 75 },
];
const SCORE = 2600;

/** The veteran digs one mine with his third team, and has had lone guards on others when residents came by. */
export function makeUpPast(player: Player): void {
  const { zone, now, chance } = player;
  if (!minerOf(player).hasPast) return;
  minerOf(player).hasPast = false;
  // by night nobody takes a mine
  let latest = now;
  while (isTruce(latest)) latest -= HOUR;
  const ago = (minutes: number) => Math.max(seasonOf(zone).begin, latest - minutes * MINUTE);
  const dig = (id: number, minutes: number, lineUp: LineUp) =>
    boardOf(zone).held[id] ? undefined : occupy(player, mines.row(id), ago(minutes), chance, cutTo(id, lineUp));
  const [, second, third] = FmtType.HUNT_NORMAL.map((type) => lineUpOf(player, type));
  const held = dig(Mine.HELD, HELD_MINUTES, third!);
  if (held) delete held.raid;
  const guards = second!.places.slice(-LOST.length);
  for (const [i, { id, came, raid }] of LOST.entries()) {
    const lost = dig(id, came, { ...second!, places: guards.slice(i, i + 1), relics: [0, 0, 0] });
    if (lost) lost.raid = raidOn(zone, mines.row(Mine.RAIDERS_USUAL), ago(raid), chance);
  }
  addScore(player, SCORE);
}
