import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { CoinType } from '../shop/CoinType.ts';
import { levelsOf, TEXT } from '../tips/SkillLevPanel.ts';
import { type Holds, skillOfRow } from './talentRules.ts';
import type { TalentTpl } from './tpl/TalentTpl.ts';

export const inBag: Holds = (items) => items.every(({ dwBaseId, dwCount }) => CoinType.getItemNum(dwBaseId) >= dwCount);

/** A talent has the picture, the name and the text of the skill that it gives. */
export function skillTplOf(row: TalentTpl): SkillTpl {
  const { dwBaseId, dwLevel } = skillOfRow(row);
  return levelsOf(dwBaseId)[dwLevel]!;
}

export const effectOf = ({ effDesc }: SkillTpl): string => StrTools.formatHTML(effDesc, ...TEXT);
