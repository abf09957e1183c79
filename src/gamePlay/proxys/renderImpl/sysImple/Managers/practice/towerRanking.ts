import { SysRef } from '../../SysRef.ts';
import type { ModeRanking } from '../rank/modeRankings.ts';
import { RankGroup, RankID } from '../rank/RankID.ts';

/** The trial tower in the leaderboard. */
export const towerRanking: ModeRanking = {
  board: () => ({
    type: RankID.TOWER,
    index: RankGroup.COMMON,
    name: '试炼之塔',
    pic: 'img_slzt',
    optionRes: 'btn_tongtianta.png',
    titleRes: 'bd_slzt',
  }),
  // the tower has its list already
  ask: () => SysRef.rankManager.showList(RankID.TOWER, SysRef.practiceTower.ranking),
};
