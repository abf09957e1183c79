import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** What hired heroes of a star are shown to wear. */
export const HExpdTavernTpl = new TplBase('mydb_Arsenal_tbl', {
  star: '英雄星级|d',
  equipInfo: '对应装备|s',
  runeInfo: '对应符文|s',
  fateInfo: '对应运势|s',
});
export type HExpdTavernTpl = TplRow<typeof HExpdTavernTpl>;
