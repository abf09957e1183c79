import type { Id } from '#game/kyr/netconnection/Id';
import { SysRef } from '../../../SysRef.ts';
import { FmtType } from '../format/FmtType.ts';
import { getFmtName } from '../format/fmtNames.ts';

/** The line-up of the campaign, whose power is the player's. */
export const MAIN_TEAM = FmtType.HUNT_ATK;
const ANY_TEAM = -1;

const lineUps = () => SysRef.cardFormatManager;

export function isInTeam(onlyId: Id, type = ANY_TEAM): boolean {
  return (type === ANY_TEAM ? lineUps()?.isInTeam(onlyId) : lineUps()?.isInTeamType(onlyId, type)) ?? false;
}

/** Nobody else stands in the campaign's line-up, so he has to stay there. */
export const isAllOfMainTeam = (onlyId: Id): boolean =>
  isInTeam(onlyId, MAIN_TEAM) && lineUps()?.getCardsByFmt(MAIN_TEAM).length === 1;

export const getFormatCP = (type: number): number => lineUps()?.getCP(type) ?? 0;

/** What the first line-up is called that a hero stands in. */
export function teamNameOf(onlyId: Id): string | undefined {
  const [type] = lineUps()?.getFmtsByID(onlyId) ?? [];
  return type === undefined ? undefined : getFmtName(type);
}
