import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A division of the summit league. */
export const SummitTpl = new TplBase(
  'mydb_zhuwang_tbl',
  {
    division: '段位ID|d',
    divisionName: '段位名称|s',
    icon: ['段位ICON|d', VCus.addPngExt],
    /** It stands on the ladder at the side of the hall. */
    isShowIcon: '是否滑动展示|d',
    /** What lies behind its name. */
    islandPic: '段位标题图片|s',
    needScore: '段位积分|d',
    teamCnt: '队伍数量|d',
    fpReward: ['首达奖励|s', VCus.splitAsItems],
    stageParm: ['台子资源|s', VCus.split2Int('_')],
  },
  { postCus: ({ stageParm: [picture, stageHeight = 0] }) => ({ stagePic: `${picture}.png`, stageHeight }) },
);
export type SummitTpl = TplRow<typeof SummitTpl>;
