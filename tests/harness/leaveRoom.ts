import { freeCells } from '../../world/server/game/bag.ts';
import { give, type Player, pay } from '../../world/server/game/kit/index.ts';

/** Nobody asks for one, and each takes a cell. */
const APRON = 110011;

/** Fills somebody's bag with aprons, or takes some out, until just so many cells are free. */
export function leaveRoom(player: Player, cells: number): void {
  const more = freeCells(player) - cells;
  if (more > 0) give(player, [APRON, more]);
  else if (more < 0) pay(player, [APRON, -more]);
}
