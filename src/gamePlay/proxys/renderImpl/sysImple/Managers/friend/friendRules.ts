import type { stRelationInfo } from '#game/kyr/netconnection/command';
import { agoText } from '#game/kyr/render/sysTools/agoText';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';

const ONLINE_TEXT = 419;

/** Those who are there come first, and then the higher levels. */
export const inListOrder = (people: readonly stRelationInfo[]): stRelationInfo[] =>
  people.toSorted((a, b) => b.btState - a.btState || b.dwLevel - a.dwLevel);

/** How long ago somebody left. Times are in seconds; 0 is a leaving that nobody has noted. */
const getOffTStr = (left: number, now: number): string => agoText(left ? Math.max(0, now - left) : 0);

export const presenceOf = ({ btState, dwLastOnlineTime }: stRelationInfo, now: number): string =>
  btState ? StrTools.toStr(ONLINE_TEXT) : getOffTStr(dwLastOnlineTime, now);
