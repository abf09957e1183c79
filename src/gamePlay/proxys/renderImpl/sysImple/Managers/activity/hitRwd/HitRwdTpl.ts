import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { splitAsInt } from '#game/resource/pattern/textLists';

const parts = (text: string) => text.split('|');

/** Packs that are offered together, a grade each, when the player has come to something. */
export const HitRwdTpl = new TplBase('mydb_qiyulibao_tbl', {
  id: '序号|d',
  type: '奇遇类型|d',
  /** It is offered between these values of what the server looks at, and again every `val`, unless that is 0. */
  cond1: '触发条件1|d',
  cond2: '触发条件2|d',
  val: '间隔触发值|d',
  actID: '礼包id|d',
  name: '礼包名称|s',
  desc: '礼包说明|s',
  /** Of each grade: its tier, how much more it is worth than it costs, and its label. */
  rechargeID: ['充值编号|s', (text: string) => splitAsInt(text, '|')],
  percent: ['返利比|s', parts],
  group: ['档位分类|s', parts],
});
export type HitRwdTpl = TplRow<typeof HitRwdTpl>;
