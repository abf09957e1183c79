import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stFourVal, stHumanRankInfo, stQueryRank_Ret } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SysRef } from '../../SysRef.ts';
import { RankID } from './RankID.ts';

/** Somebody in a ranking, as the cells take him. Beside the common record stands what modes with their own messages say. */
export interface RankEntry extends Partial<stHumanRankInfo> {
  type: number;
  /** From 1; 0 and -1 are not ranked. */
  rank: number;
  /** The ranked hero: its id, level, levels beyond the limit, and spirit level. */
  cardInfo?: stFourVal & { itemid?: number };
  /** How one of the first three looks. */
  disInfo?: { bodyId: number; titleid: number };

  onlyid?: Id;
  onlyId?: Id;
  name?: string;
  clanname?: string;
  bodyId?: number;
  /** The floor of the tower. */
  record?: number;
  racepoint?: number;
  nVal?: number;
  dwValue1?: number | string;
  botid?: number;
  robot?: unknown;
  /** The row of a robot. */
  tpl?: { name: string; card: string };
}

const OF_GUILDS: readonly number[] = [RankID.BS_CROSS_CLAN, RankID.CLAN_LEADER_CLAN, RankID.CLAN];

/** The entries of an answer, each with its place, its hero and its figure. */
export const entriesOf = ({ type, info, tops, cardInfo }: stQueryRank_Ret): RankEntry[] =>
  info.map((entry, i) => ({ ...entry, type, rank: i + 1, cardInfo: cardInfo[i], disInfo: tops[i] }));

/** The records of a mode's own message, best first, as entries. */
export const asEntries = (type: number, records: readonly Omit<RankEntry, 'type' | 'rank'>[]): RankEntry[] =>
  records.map((record, i) => ({ ...record, type, rank: i + 1, szName: record.name }));

/** How many members a guild has, and may have: the two travel in the fields of a player's head. */
export const membersOf = ({ headId = 0, headframeid = 0 }: RankEntry): string => `${headId}/${headframeid}`;

export const isGuild = ({ type }: RankEntry): boolean => OF_GUILDS.includes(type);

export const idOf = ({ onlyid, onlyId, guid }: Partial<RankEntry>): Id => onlyid || onlyId || guid || 0;

/** Names repeat across servers, so they only count where there is no id. */
export function isOwn(entry: RankEntry): boolean {
  const id = idOf(entry);
  return id ? id === LoginInfo.loginOnlyID : !entry.botid && entry.szName === LoginInfo.loginRole;
}

/** The name of a player or a guild, with its server before it if that is another one. */
export const nameOf = (name: string, id: Id, ofGuild = false): string =>
  SysRef.othersManager.getPlatformName(name, id, ofGuild);

/** Opens the card of somebody else, also of another server. */
export function showCardOf(entry: RankEntry): void {
  const { platid, zoneid } = entry;
  if (!idOf(entry) || isOwn(entry)) return;
  if (platid && zoneid) SysRef.othersManager.reqTargetInfo(idOf(entry), platid, zoneid);
  else SysRef.othersManager.reqTargetInfo(idOf(entry));
}
