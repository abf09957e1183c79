import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A channel of the chat, and what it takes to speak there. */
export const ChatCfgTpl = new TplBase('mydb_Config_Chat_tbl', {
  id: '聊天id|d',
  type: '聊天类型|d',
  reqLev: '聊天需要等级|d',
  reqGold: '聊天需要金币|d',
  /** Seconds between two lines. */
  reqTime: '聊天间隔时间|d',
  reqItem: '聊天需要道具|d',
  /** Chinese signs count double. */
  maxCharLen: '字符限制|d',
  typeName: '类型名称|s',
  typeRes: '类型资源|s',
  reqVip: 'vip限制|d',
  reqDesc: '限制描述|d',
});
export type ChatCfgTpl = TplRow<typeof ChatCfgTpl>;
