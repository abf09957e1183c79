// Names, times and effects as the war's screens show them.
import type { Sprite } from '#engine';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SysRef } from '../../../../SysRef.ts';
import { type CityEntry, holderOf } from './cityRecords.ts';

const GARRISON_TEXT = 1817;

export const guildName = (name: string, id: Id): string => SysRef.othersManager.getPlatformName(name, id, true);
export const playerName = (name: string, id: Id): string => SysRef.othersManager.getPlatformName(name, id);

export const garrisonName = ({ tpl }: CityEntry): string => tpl.name + StrTools.toStr(GARRISON_TEXT);

/** A guild, or else the city's own garrison: whole until it is attacked. */
export function defenderOf(city: CityEntry): { id?: Id; name: string; teams: number; kills: number } {
  const { left: attacker, right } = city.info;
  const holder = holderOf(city.info);
  const score = { teams: right?.teamNum ?? 0, kills: right?.defeatTeamNum ?? 0 };
  if (holder) return { id: holder.clanId, name: guildName(holder.clanName, holder.clanId), ...score };
  return { name: garrisonName(city), ...(attacker && right ? score : { teams: city.tpl.robot.length, kills: 0 }) };
}

export const asDate = (format: string, seconds: number): string => formatByMiniSec(format, seconds * 1000);
export const timeOfDay = (seconds: number): string => asDate('[hh]:[mm]', seconds);

/** It loops in the middle of the box until it is disposed of. */
export const playStateEffect = (box: Sprite, effect?: number) => ResGetTools.playSkEffect(box, effect, 'texiao', true);
export type StateEffect = ReturnType<typeof playStateEffect>;

/** Those below are rows of garrisons. */
const FIRST_PERSON = 1000;

export const fighterName = ({ name, onlyid }: { name: string; onlyid: Id }): string =>
  Number(onlyid) < FIRST_PERSON ? name : playerName(name, onlyid);
