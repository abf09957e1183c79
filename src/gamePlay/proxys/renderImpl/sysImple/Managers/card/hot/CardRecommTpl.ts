import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

export const CardRecommType = { SUMMON: 0, COLLECTION_NORMAL: 4, COLLECTION_ADV: 5 } as const;

/** A recommended line-up. Each of its `cards` is a card's id, a level, and whether the line-up depends on it. */
export const CardRecommTpl = new TplBase('mydb_tuijianzhenrong_tbl', {
  index: '序号|d',
  type: '类型|d',
  name: '阵容名称|s',
  desc: '阵容说明|s',
  cards: ['包含英雄|s', VCus.splitAsInts()],
});
export type CardRecommTpl = TplRow<typeof CardRecommTpl>;
