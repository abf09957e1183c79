import type { stRelationInfo } from '#game/kyr/netconnection/command';
import { DAY, HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';

const Text = { MINUTES_AGO: 416, HOURS_AGO: 417, ONLINE: 419 };

/** Those who are there come first, and then the higher levels. */
export const inListOrder = (people: readonly stRelationInfo[]): stRelationInfo[] =>
  people.toSorted((a, b) => b.btState - a.btState || b.dwLevel - a.dwLevel);

/** How long ago somebody left. Times are in seconds; 0 is a leaving that nobody has noted. */
function getOffTStr(left: number, now: number): string {
  const away = left ? Math.max(0, now - left) : 0;
  if (away < HOUR) return StrTools.toStr(Text.MINUTES_AGO, [Math.floor(away / MINUTE)]);
  if (away < DAY) return StrTools.toStr(Text.HOURS_AGO, [Math.floor(away / HOUR)]);
  return `${Math.floor(away / DAY)}天前`;
}

export const presenceOf = ({ btState, dwLastOnlineTime }: stRelationInfo, now: number): string =>
  btState ? StrTools.toStr(Text.ONLINE) : getOffTStr(dwLastOnlineTime, now);
