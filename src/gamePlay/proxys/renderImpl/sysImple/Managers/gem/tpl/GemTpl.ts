import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A gem at one of its levels: each level is an item of its own. */
export const GemTpl = new TplBase({
  id: '宝石ID|d',
  name: '宝石名称|s',
  lev: '宝石等级|d',
  star: '宝石星级|d',
  /** The slots that it fits. */
  pos: '装备部位|d',
  pos1: '装备部位2|d',
});
export type GemTpl = TplRow<typeof GemTpl>;
