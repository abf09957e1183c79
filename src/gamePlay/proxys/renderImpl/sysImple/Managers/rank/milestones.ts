import type { pbChartAchPlayerInfo } from '#game/kyr/netconnection/command';
import type { RankAchTpl } from './tpl/RankAchTpl.ts';

/** An achievement of a ranking as it stands for the player. */
export interface Milestone {
  tpl: RankAchTpl;
  /** Who reached it first, if anybody has. */
  srvData?: pbChartAchPlayerInfo;
  /** Whether the player has claimed it. */
  bit: boolean;
}

export const isClaimable = ({ srvData, bit }: Milestone): boolean => srvData !== undefined && !bit;

export const claimedLast = (a: Milestone, b: Milestone): number => Number(a.bit) - Number(b.bit) || a.tpl.id - b.tpl.id;
