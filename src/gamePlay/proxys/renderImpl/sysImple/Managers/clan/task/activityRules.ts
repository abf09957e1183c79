import type { Id } from '#game/kyr/netconnection/Id';
import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { Way } from '../../card/strength/Way.ts';

/** A member's level of activity. */
export const ClanActUpTpl = new TplBase('mydb_guildhuoyue_tbl', {
  id: 'Index|d',
  lev: '活跃等级|d',
  attrs: ['属性|s', VCus.cusSplitAsArr()],
  /** The points that lead here from the level below. */
  cost: '升级所需经验|d',
  /** Claimed once; most levels have none. */
  rwds: ['奖励道具|s', VCus.splitAsItems],
});
export type ClanActUpTpl = TplRow<typeof ClanActUpTpl>;

export const ClanTaskTpl = new TplBase('mydb_guildtask_tbl', {
  id: 'Index|d',
  type: '目标类型|d',
  num: '完成次数|d',
  desc: '目标名称|s',
  /** Points for each time that it is done. */
  rwd: '奖励活跃点数|d',
  actID: '面板行为|d',
  order: '面板排序|d',
});
export type ClanTaskTpl = TplRow<typeof ClanTaskTpl>;

export const activityRow = (level: number) => ClanActUpTpl.peek(level);

/** The first level whose prize is still to be had. */
export const nextPrize = (claimed: Id): ClanActUpTpl | undefined =>
  ClanActUpTpl.all.find(({ lev, rwds }) => rwds.length > 0 && !BitTools.getBit(claimed, lev));

export const clanActivityBonus: Way = {
  name: '工会任务',
  kind: AttrDisType.ALL_CARD,
  attrs: (_hero, { simpleinfo }) => (simpleinfo?.clanid && activityRow(simpleinfo.guildtaskLev ?? 0)?.attrs) || [],
};
