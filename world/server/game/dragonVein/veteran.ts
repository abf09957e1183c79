import { FmtType, type LineUp, lineUpOf } from '../format/index.ts';
import { MINUTE, type Player } from '../kit/index.ts';
import { occupy } from './fights.ts';
import { boardOf, cutTo, residentFor } from './holdings.ts';
import { addScore, minerOf } from './miners.ts';
import { seasonOf } from './season.ts';
import { mines } from './tables.ts';

const Mine = { HELD: 1103, LOST: 1104, RAIDERS_USUAL: 3101 };
const MinutesAgo = { HELD: 95, LOST: 130, RAID: 50 };
const SCORE = 2600;

/** The veteran digs one mine with his third team, and has had a lone guard on another when a resident came by. */
export function makeUpPast(player: Player): void {
  const { zone, now, chance } = player;
  if (!minerOf(player).hasPast) return;
  minerOf(player).hasPast = false;
  const ago = (minutes: number) => Math.max(seasonOf(zone).begin, now - minutes * MINUTE);
  const dig = (id: number, minutes: number, lineUp: LineUp) =>
    boardOf(zone).held[id] ? undefined : occupy(player, mines.row(id), ago(minutes), chance, cutTo(id, lineUp));
  const [, second, third] = FmtType.HUNT_NORMAL.map((type) => lineUpOf(player, type));
  const held = dig(Mine.HELD, MinutesAgo.HELD, third!);
  const lost = dig(Mine.LOST, MinutesAgo.LOST, { ...second!, places: second!.places.slice(-1), relics: [0, 0, 0] });
  if (held) delete held.raid;
  if (lost) lost.raid = { at: ago(MinutesAgo.RAID), by: residentFor(zone, mines.row(Mine.RAIDERS_USUAL), chance).id };
  addScore(player, SCORE);
}
