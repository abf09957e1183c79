import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** An astral of the star chart at one of its levels. */
export const XingguangtiTpl = new TplBase({
  id: '唯一索引|d',
  dwBaseId: '星光体id|d',
  name: '名称|s',
  lev: '星光体等级|d',
});
export type XingguangtiTpl = TplRow<typeof XingguangtiTpl>;
