import type { Id } from '#game/kyr/netconnection/Id';
import { later } from '#gamePlay/later';

/** The line-up of the campaign, whose power is the player's. */
export const MAIN_TEAM = 0;
const ANY_TEAM = -1;

/** What heroes have to know of line-ups. */
interface LineUps {
  isInTeam(onlyId: Id): boolean;
  isInTeamType(onlyId: Id, type: number): boolean;
  getFmtsByID(onlyId: Id): readonly number[];
  getCP(type: number): number;
}

const lineUps = () => later('cardFormatManager') as LineUps | undefined;

export function isInTeam(onlyId: Id, type = ANY_TEAM): boolean {
  return (type === ANY_TEAM ? lineUps()?.isInTeam(onlyId) : lineUps()?.isInTeamType(onlyId, type)) ?? false;
}

export const getFormatCP = (type: number): number => lineUps()?.getCP(type) ?? 0;

/** What the first line-up is called that a hero stands in. */
export function teamNameOf(onlyId: Id): string | undefined {
  const [type] = lineUps()?.getFmtsByID(onlyId) ?? [];
  const names = later('CardFormatType') as { getFmtName(type: number): string } | undefined;
  return type === undefined ? undefined : names?.getFmtName(type);
}
