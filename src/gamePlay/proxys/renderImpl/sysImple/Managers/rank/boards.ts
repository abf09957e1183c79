import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../SysRef.ts';
import { modeBoards } from './modeRankings.ts';
import { RankGroup } from './RankID.ts';
import { RankTpl } from './tpl/RankTpl.ts';

/** A ranking as the leaderboard offers it. */
export type Board = Pick<RankTpl, 'type' | 'index' | 'name' | 'pic' | 'optionRes' | 'titleRes'>;

/** The rankings of a `RankGroup`. Those that game modes keep themselves are common ones. */
export function boardsOf(group: number): Board[] {
  const listed = RankTpl.all.filter(({ show, index }) => show && index === group).sort((a, b) => a.sort - b.sort);
  return group === RankGroup.COMMON ? [...listed, ...modeBoards()] : listed;
}

export const hasRewards = ({ type, index }: Board): boolean =>
  index !== RankGroup.CROSS && SysRef.rankRewardManager.claimable([type]).length > 0;

export const pictureOf = (file: string): string => getFullResUrl('uiAtlasClip', 'paihang', file);
