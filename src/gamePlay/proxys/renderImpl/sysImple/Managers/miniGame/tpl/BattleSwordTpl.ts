import { entriesOf } from '#game/resource/pattern/itemLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A stage of the sword tower. The boss and each monster, from the bottom up, read "look_power". */
export const BattleSwordTpl = new TplBase('mydb_zhangjian_tbl', {
  id: '索引|d',
  chapter: '关卡章节|d',
  stage: '关卡id|d',
  reqStage: '条件|d',
  selfFloorNum: '友方楼层数量|d',
  fight: '主角基础战力|d',
  pos: '玩家位置|d',
  item: '局内道具|s',
  time: '出现时机|s',
  boss: 'boss|s',
  monster: ['怪物|s', (text: string) => entriesOf(text, '|')],
  rwd: '关卡奖励|s',
});
export type BattleSwordTpl = TplRow<typeof BattleSwordTpl>;
