import { TplBase, type TplRow } from './TplBase.ts';
import { VCus } from './VCus.ts';

/** An emoji, a still picture or an effect. In texts it stands as {i:id}. */
export const ChatEmojiTpl = new TplBase('mydb_biaoqing_tbl', {
  id: '表情id|d',
  tabId: '所属页签|d',
  type: '表情大小|d',
  picId: ['图片资源|d', VCus.addPngExt],
  effId: '动效资源|d',
  width: '宽|d',
  height: '高|d',
});
export type ChatEmojiTpl = TplRow<typeof ChatEmojiTpl>;
