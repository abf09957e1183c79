import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** The enemies of a battle: "10011_0|10012_2" is monsters with their positions. */
export const InsMonTpl = new TplBase('mydb_insgenmon_tbl', { id: '副本id|d', monInfo: '刷怪|s' });
export type InsMonTpl = TplRow<typeof InsMonTpl>;
