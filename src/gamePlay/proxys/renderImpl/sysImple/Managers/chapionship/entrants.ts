import type { stCrsChampionSideInfo } from '#game/kyr/netconnection/command';
import { getRobot } from '../arena/robots.ts';
import { nameOf } from '../rank/RankEntry.ts';

/** Somebody in a bracket or a record. */
export interface Entrant {
  name: string;
  lev: number;
  head: number;
  border?: number;
}

/** With `hasRobotRows` a robot is looked up in the arena's table. One that isn't there shows as he was told. */
export function entrantOf(side: stCrsChampionSideInfo | null, hasRobotRows = true): Entrant | undefined {
  if (!side) return undefined;
  const { robot, ullOnlyId, name, lev, headId: head, headframeid: border } = side;
  const row = robot && hasRobotRows && getRobot(ullOnlyId, false);
  return row ? { name: row.name, lev: row.lev, head: row.head } : { name: nameOf(name, 0), lev, head, border };
}
