import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A stage of the campaign, and what is found there while the player is away. */
export const AutoHuntingTpl = new TplBase(
  'mydb_zhengzhan_tbl',
  {
    id: '关卡序号|d',
    type: '关卡类型|d',
    insID: ['副本编号|s', VCus.split2Int('|')],
    mapID: '地图编号|d',
    chapterName: '章节名称|s',
    tollgateName: '关卡名称|s',
    monIDs: ['怪物随机id|s', VCus.split2Int('|')],
    refTime: ['刷怪间隔时间|s', VCus.split2Int('|')],
    expEff: '挂机经验|d',
    goldEff: '挂机金币|d',
    cardExpEff: '挂机英雄经验|d',
    bossChlgLev: '挑战所需等级|d',
    quickHuntRwd: ['快速作战奖励|s', VCus.splitAsItems],
    bossRwd: ['通关奖励|s', VCus.splitAsItems],
    mainID: '所属节点|d',
    child: ['包含子节点|s', VCus.split2Int('|')],
    nodeIndex: '节点编号|d',
    orderEff: '挂机寻宝精力|d',
    enterGuide: '进入触发引导|d',
    overGuide: '通关触发引导|d',
  },
  {
    /** One team for each battle. */
    postCus: ({ insID }) => ({ fmtCnt: insID.length }),
  },
);
export type AutoHuntingTpl = TplRow<typeof AutoHuntingTpl>;
