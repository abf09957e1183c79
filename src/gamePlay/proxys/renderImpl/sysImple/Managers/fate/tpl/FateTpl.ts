/*
 * Declares the columns of a fate, with its rows keyed by id and then by level, as getFateTpl reads
 * them.
 */
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';

/** A fate at one of its levels. */
export const FateTpl = new TplBase(
  {
    id: '索引|d',
    level: '等级|d',
    name: '运势名称|s',
    icon: ['运势图标|d', VCus.addPngExt],
    eff: '运势特效|d',
    remark: '备注|s',
  },
  { viceKey: 'level' },
);
export type FateTpl = TplRow<typeof FateTpl>;
