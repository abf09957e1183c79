import { splitAsArr } from '#game/resource/pattern/attrLists';
import { TplBase, type TplRow } from '#game/resource/pattern/TplBase';

/** The boss of a point of the starry temple, at one of its levels. */
export const StarrySkyTpl = new TplBase(
  'mydb_xingkong_tbl',
  {
    point: '位置|d',
    level: '强化等级|d',
    title: '称号ID|d',
    attrs: ['属性|s', (text: string) => splitAsArr(text)],
    insID: '副本ID|d',
    model: 'BOSS形象|d',
    /** The last place of the arena from which it may be challenged. */
    condition: '挑战条件|d',
    cp: '战斗力|d',
  },
  { viceKey: 'level' },
);
export type StarrySkyTpl = TplRow<typeof StarrySkyTpl>;
