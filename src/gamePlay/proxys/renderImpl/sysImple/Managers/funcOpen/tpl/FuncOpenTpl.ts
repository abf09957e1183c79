/*
 * Binds the columns of the function table to short field names. The type is derived from the same
 * object, so a new column reaches both the lookups and the rules that read a row.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What it takes before a function opens. 0 asks for nothing. */
export const FuncOpenTpl = new TplBase('mydb_FunctionOpen_tbl', {
  funcID: '功能ID|d',
  funcName: '功能名称|s',
  openSoon: '敬请期待|d',
  neednotice: '是否预告|d',
  reqStage: '战役关卡数|d',
  dwOpenLevel: '开启等级|d',
  worldLev: '世界等级|d',
  daysOpen: '开服天数|d',
  maxStar: '历史最高英雄星级|d',
  castLev: '预告等级|d',
  rwd: '预告奖励|s',
  reqVip: 'VIP开启等级|d',
  reqCP: '开启战斗力|d',
  idAfterOpen: '功能开启后引导编号|d',
  funcDesc: '功能简述|s',
  prevImg: '预览图片|d',
  crystalLev: '共鸣等级|d',
  openNotice: '开启预告|s',
  pracTowerFloor: '试炼之塔层数|d',
});
export type FuncOpenTpl = TplRow<typeof FuncOpenTpl>;
