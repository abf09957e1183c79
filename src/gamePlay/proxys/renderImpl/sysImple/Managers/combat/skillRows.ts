// The rows that a report names. One that is missing is reported, and the battle goes on without it.
import { report } from '#engine';
import { AlertBox } from '#game/kyr/bootstrap/AlertBox';
import { SkillBaseTpl } from '#game/resource/pattern/SkillBaseTpl';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { tellOnce } from '#gamePlay/proxys/avatarImpl/settingsOf';
import { Framework } from '#vesk/framework/Framework';

/** A skill that has a look. */
export type ShownSkillTpl = SkillTpl & SkillBaseTpl;

export const hasLook = (skill?: SkillTpl): skill is ShownSkillTpl => Boolean(skill?.baseID && skill.baseTpl);

/** A skill as it looks in a skin, whose `skillIDOff` is written before its id. */
export function skillRow(id: number, level: number, skillIDOff = 0): SkillTpl | undefined {
  try {
    const skinId = Number(`${skillIDOff}${id}`);
    const own = skillIDOff ? SkillTpl.peek(skinId)?.[level] : undefined;
    const skill = own ?? SkillTpl.peek(id)?.[level];
    if (!skill) tellOnce(`战斗未找到技能，id=${id} 等级=${level}`);
    if (own || !skillIDOff || !skill?.baseTpl) return skill;
    const baseTpl = SkillBaseTpl.peek(skinId)?.[skill.baseTpl.baseID];
    return baseTpl ? { ...skill, ...baseTpl, baseTpl } : skill;
  } catch (error) {
    report(error, `the skill ${id}`);
    return undefined;
  }
}

export function statusRow(id: number, level: number): StatusTpl | undefined {
  const status = StatusTpl.peek(id)?.[level];
  const isNews = !status && tellOnce(`战斗未找到buff，id=${id}`);
  if (isNews && Framework.getInstance().isDebug) AlertBox.show('提示', `未找到buff，id->${id}`);
  return status;
}
