import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RankGroup, RankID } from './RankID.ts';
import { RankTpl } from './tpl/RankTpl.ts';

/** A ranking as the leaderboard offers it. */
export type Board = Pick<RankTpl, 'type' | 'index' | 'name' | 'pic' | 'optionRes' | 'titleRes'>;

const ARENA_TEXT = 234;

const TOWER: Board = {
  type: RankID.TOWER,
  index: RankGroup.COMMON,
  name: '试炼之塔',
  pic: 'img_slzt',
  optionRes: 'btn_tongtianta.png',
  titleRes: 'bd_slzt',
};

const arena = (): Board => ({
  type: RankID.ARENA,
  index: RankGroup.COMMON,
  name: StrTools.toStr(ARENA_TEXT).split('[')[0]!,
  pic: 'img_jjc',
  optionRes: 'btn_jingjichang.png',
  titleRes: 'bd_jjc',
});

/** The rankings of a `RankGroup`. Tower and arena keep lists of their own, and follow those of the table. */
export function boardsOf(group: number): Board[] {
  const listed = RankTpl.all.filter(({ show, index }) => show && index === group).sort((a, b) => a.sort - b.sort);
  if (group !== RankGroup.COMMON) return listed;
  return [...listed, TOWER, ...(SysRef.funcopenManager.sysAvailable(FunID.ARENA) ? [arena()] : [])];
}

export const hasRewards = ({ type, index }: Board): boolean =>
  index !== RankGroup.CROSS && SysRef.rankRewardManager.claimable([type]).length > 0;

export const pictureOf = (file: string): string => getFullResUrl('uiAtlasClip', 'paihang', file);
