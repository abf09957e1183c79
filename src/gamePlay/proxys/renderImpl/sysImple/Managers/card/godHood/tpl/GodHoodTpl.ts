import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A godhood at one of its levels. */
export const GodHoodTpl = new TplBase(
  {
    id: '神格id|d',
    level: '神格等级|d',
    name: '神格名称|s',
    type: '神格类型|d',
  },
  { viceKey: 'level' },
);
export type GodHoodTpl = TplRow<typeof GodHoodTpl>;
