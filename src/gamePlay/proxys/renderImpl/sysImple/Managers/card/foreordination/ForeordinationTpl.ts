import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

const attrs = VCus.cusSplitAsArr();

/** A bond between some kinds of heroes, with its two levels. A member 0 isn't in the game yet. */
export const ForeordinationTpl = new TplBase('mydb_suming_tbl', {
  id: '宿命id|d',
  name: '宿命名称|s',
  nums: '宿命人数|d',
  heros: ['宿命英雄|s', VCus.split2Int('|')],
  lev1need: '1级宿命星级需求|d',
  lev1value: ['1级属性|s', attrs],
  lev1each: ['1级每级属性|s', attrs],
  lev2need: '2级宿命星级需求|d',
  lev2value: ['2级属性|s', attrs],
  lev2each: ['2级每级属性|s', attrs],
  lev1str: '1级描述|s',
  lev2str: '2级描述|s',
  ps2need: '2级宿命赋灵需求|d',
});
export type ForeordinationTpl = TplRow<typeof ForeordinationTpl>;
