// The places of a limited hero's skills while they are chosen.
import type { stBaseItemInfo, stSummitLimitHeroSkill } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { levelsOf } from '../../tips/SkillLevPanel.ts';
import { GEM_CNT, TALENT_CNT } from '../SummitCmd.ts';
import { SKILL_TYPE_GEM, SKILL_TYPE_TALENT } from '../summitRules.ts';

const TypeText = { TALENT: 1758, GEM: 1759 };

export interface SkillSlot {
  type: number;
  /**
   * Runs on through both types, so the first talent has the position GEM_CNT.
   */
  pos: number;
  /** Its id and its level. */
  skill?: stBaseItemInfo;
}

export const getTypeName = (type: number): string =>
  StrTools.toStr(type === SKILL_TYPE_GEM ? TypeText.GEM : TypeText.TALENT);

/**
 * The level is used directly as the index into the levels. Without a skill, or for a level that
 * has no entry, the result is undefined.
 */
export const skillRow = (skill?: stBaseItemInfo): SkillTpl | undefined =>
  skill && levelsOf(skill.itemid)[skill.itemcount];

/** All nine, the gems first. */
export const slotsOf = (saved?: stSummitLimitHeroSkill): SkillSlot[] =>
  Array.from({ length: GEM_CNT + TALENT_CNT }, (_, pos) => {
    const isGem = pos < GEM_CNT;
    // Talents have a list of their own that starts at 0 again: were GEM_CNT 3, position 4 would
    // read talent 1.
    const skill = isGem ? saved?.gemstoneskill[pos] : saved?.talentskill[pos - GEM_CNT];
    // A saved entry with the id 0 counts as an empty slot.
    return { pos, type: isGem ? SKILL_TYPE_GEM : SKILL_TYPE_TALENT, skill: skill?.itemid ? skill : undefined };
  });

export const isComplete = (slots: readonly SkillSlot[]): boolean => slots.every(({ skill }) => skill);

export function asRecord(herotype: number, slots: readonly SkillSlot[]): stSummitLimitHeroSkill {
  // Empty slots leave no gap: gems A, none, C would become A, C and move C forward. Positions
  // therefore hold only for a complete hero, the only kind that `save` passes in.
  const skillsOf = (kind: number) => slots.flatMap(({ type, skill }) => (type === kind && skill ? skill : []));
  return { herotype, gemstoneskill: skillsOf(SKILL_TYPE_GEM), talentskill: skillsOf(SKILL_TYPE_TALENT) };
}
