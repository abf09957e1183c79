import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A badge at one of its levels. */
export const BadgeTpl = new TplBase(
  {
    id: '纹章id|d',
    lev: '纹章等级|d',
    name: '纹章名称|s',
    quality: '纹章类型|d',
    type: '装备类型|d',
    star: '星级|d',
  },
  { viceKey: 'lev' },
);
export type BadgeTpl = TplRow<typeof BadgeTpl>;
