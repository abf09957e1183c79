import { splitAsPair } from '#game/resource/pattern/attrLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

const amounts = (text: string) => splitAsPair(text);

/** What the sacrifice of a hero of some star gives back: two lists of currencies and items. */
export const CardBackTpl = new TplBase({
  id: '索引|d',
  star: '英雄星级|d',
  cost1: ['奖励1|s', amounts],
  cost2: ['奖励2|s', amounts],
});
export type CardBackTpl = TplRow<typeof CardBackTpl>;
