import { splitAsSkill, type TableSkill } from '#game/resource/pattern/itemLists';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';

export type KnownSkill = Omit<TableSkill, 'baseInfo'> & { baseInfo: SkillTpl };

/** The skill that a row names by its id and its level, with its own row. */
export const knownSkill = (pair: readonly number[]) => splitAsSkill(pair.join('_')) as KnownSkill | null;
