import type { TplRow } from '#game/resource/pattern/TplBase';
import { TplBase } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A level beyond the limit, and the currencies that it takes. */
export const LCLevUpTpl = new TplBase(
  'mydb_jiexiantupo_tbl',
  { lev: '提升等级|d', item: ['破限所需资源及其数量|s', VCus.cusSplitAsArr()] },
  { force2Arr: true },
);
export type LCLevUpTpl = TplRow<typeof LCLevUpTpl>;
