import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** The hub that lists an entry. Those after the first are pages of the cross-server hub. */
export const HubType = { TRAINING: 1, CROSS: 2, EPIC: 3 } as const;

/** A mode as a hub shows it. */
export const TrainingTpl = new TplBase('mydb_liebiao_tbl', {
  id: '索引|d',
  panelType: '功能分类|d',
  rank: '面板排序|d',
  funID: '功能id|d',
  sysName: '功能名称|s',
  rwdList: ['奖励展示|s', VCus.splitAsItems],
  bgRes: '底图|s',
  desc: '文字描述|d',
  descBg: '文字背景|s',
  con: '功能开启描述|d',
  type: '入口区域|d',
  gameActionID: '行为id|d',
  disMode: '时间格式|d',
});
export type TrainingTpl = TplRow<typeof TrainingTpl>;
