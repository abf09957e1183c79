import { AttrDisType } from '#gamePlay/proxys/logicImpl/AttrType';
import { getTpl } from '../heroTables.ts';
import type { Skill, Way } from './Way.ts';

/** The skills of a hero at one of its stars, each with the grade from which it has it. */
export function skillsOfStar(cardid: number): (Skill & { grade: number })[] {
  const entries = getTpl(cardid, true)?.showSkill ?? [];
  return entries.flatMap(([dwBaseId, dwLevel = 1, grade = 0]) => (dwBaseId ? { dwBaseId, dwLevel, grade } : []));
}

/** A hero that is nobody's is shown with all of its skills. */
export const innateSkills: Way = {
  name: '技能',
  kind: AttrDisType.CARD_INS,
  skills: ({ cardid, cardonlyid, insqua }) =>
    skillsOfStar(cardid).filter(({ grade }) => !cardonlyid || insqua >= grade),
};
