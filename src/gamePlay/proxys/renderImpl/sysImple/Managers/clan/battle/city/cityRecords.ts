// How the record of a city is read.
import type { stClanWarCity, stClanWarSide } from '#game/kyr/netconnection/command';
import type { CBCityTpl } from '../tpl/CBCityTpl.ts';

/** In place of a guild: a city's own garrison. */
export const ROBOTS = -1;

/** A city with all that is known of it. Its box on the map shows this very object. */
export interface CityEntry {
  readonly cityid: number;
  readonly tpl: CBCityTpl;
  info: stClanWarCity;
}

/** The time of its concentrated attack; 0 if none is set. */
export const attackTimeOf = ({ nAttacksec }: Pick<stClanWarCity, 'nAttacksec'>): number => nAttacksec.at(-1)?.val ?? 0;

/** Who may counter-attack it, and when he will: 0 until that is set. */
export function counterOf({ nRattacksec }: stClanWarCity): { guild: number; time: number } | undefined {
  const last = nRattacksec.at(-1);
  return last?.key ? { guild: Number(last.key), time: last.val } : undefined;
}

/** The guild that holds it. */
export const holderOf = ({ right }: stClanWarCity): stClanWarSide | undefined =>
  right?.clanId && right.clanId !== ROBOTS ? right : undefined;

/** 0 for none. */
export const markOf = ({ nMarkId }: stClanWarCity, guild: number): number =>
  nMarkId.find(({ key }) => key === guild)?.val ?? 0;

/** Whether a guild bids on it or attacks it. */
export const isClaimedBy = ({ biddinglog, left }: stClanWarCity, guild: number): boolean =>
  biddinglog?.key === guild || left?.clanId === guild;
