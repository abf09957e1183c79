import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A reward for sharing the game. The first of a kind also gives its tab and its banner. */
export const WechatShareTpl = new TplBase('mydb_Fenxiang_tbl', {
  id: '序号|d',
  name: '功能|s',
  btnRes: '页签资源功能|s',
  type: '类型|d',
  desc: '奖励文本功能|s',
  shareNum: '邀请次数|d',
  items: ['奖励内容功能|s', VCus.splitAsItems],
  bg: '背景资源|s',
});
export type WechatShareTpl = TplRow<typeof WechatShareTpl>;
