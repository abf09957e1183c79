import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';
import { VCus } from '#game/resource/pattern/VCus';
import { splitAsAmounts } from './itemLists.ts';

/** A grimoire at one of its levels. */
export const GrimoiresTpl = new TplBase(
  'mydb_modian_tbl',
  {
    id: '魔典id|d',
    level: '魔典等级|d',
    name: '魔典名称|s',
    /** Only slots of this kind take it. */
    type: '魔典类型|d',
    icon: ['魔典图标|d', VCus.addPngExt],
    /** The copies that the next level takes; 0 at the last. */
    costCnt: '升级消耗本体|d',
    attr: ['属性|s', VCus.cusSplitAsArr()],
    /** The skills that it gives, and those that go well with it. */
    skill1: ['强化技能|s', VCus.splitAsInts()],
    skill2: ['搭配技能|s', VCus.splitAsInts()],
    /** What this level adds: once it is reached, and until then. */
    skillDesc: '强化技能说明|s',
    offDesc: '强化技能未激活说明|s',
    cp: '评分|d',
    reset: '重置返还|s',
  },
  {
    viceKey: 'level',
    // without their rows: they are grimoires, and reading those would lead back here
    postCus: ({ reset }) => ({
      resetItem: splitAsAmounts(reset),
    }),
  },
);
export type GrimoiresTpl = TplRow<typeof GrimoiresTpl>;
