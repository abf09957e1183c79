import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { getGradeAttr, getGradePer, getStarAttr, getStarPer, getTpl } from '../heroTables.ts';
import { StarUp } from '../StarUp.ts';
import type { Hero } from './Hero.ts';

/** A hundred percent. */
const WHOLE = 10_000;

const known = new Map<string, readonly AttrEntry[]>();

/** What a hero has by its level, grade, star, spirit and star tasks. The list is shared: leave it as it is. */
export function baseAttrsOf(hero: Hero): readonly AttrEntry[] {
  const { sign, star, spiritlv, insqua, lev, limitoverlv, task } = hero;
  const key = `${star}-${spiritlv}-${insqua}-${lev + limitoverlv}-${task}-${sign}`;
  if (!known.has(key)) known.set(key, workOut(hero));
  return known.get(key)!;
}

function workOut({ cardid, sign, star, spiritlv, insqua, lev, limitoverlv, task }: Hero): AttrEntry[] {
  const { baseAttr, growAttr } = getTpl(sign)!;
  const byGrade = getGradePer(insqua);
  const byStar = getStarPer(star, spiritlv);
  const tasks = task ? StarUp.doneTasks(StarUp.getTpl(cardid)?.task ?? [], task) : [];
  const byTasks = (type: number) => tasks.reduce((sum, { perDic }) => sum + (perDic[type] ?? 0), 0);

  const grown = growAttr.map(({ type, value }) => {
    const gradeFactor = (byGrade[type] || WHOLE) / WHOLE;
    // tasks only add to what the star raises
    const starFactor = byStar[type] ? (byStar[type] + byTasks(type)) / WHOLE : 1;
    return { type, value: (lev + limitoverlv) * value * gradeFactor * starFactor };
  });
  return AttrType.combineAttrs([...baseAttr, ...grown], [...getGradeAttr(insqua), ...getStarAttr(star, spiritlv)]);
}
