import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** A grimoire at one of its levels. */
export const GrimoiresTpl = new TplBase(
  {
    id: '魔典id|d',
    level: '魔典等级|d',
    name: '魔典名称|s',
    type: '魔典类型|d',
  },
  { viceKey: 'level' },
);
export type GrimoiresTpl = TplRow<typeof GrimoiresTpl>;
