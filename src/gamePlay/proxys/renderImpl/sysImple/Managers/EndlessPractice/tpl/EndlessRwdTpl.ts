import { splitAsItems } from '#game/resource/pattern/itemLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What the places of the endless trial get, from the one after the row before up to `id`. */
export const EndlessRwdTpl = new TplBase('mydb_wujinshilianjiangli_tbl', {
  id: 'id|d',
  rwd: ['排名奖励|s', (text: string) => splitAsItems(text, ';', ',')],
});
export type EndlessRwdTpl = TplRow<typeof EndlessRwdTpl>;
