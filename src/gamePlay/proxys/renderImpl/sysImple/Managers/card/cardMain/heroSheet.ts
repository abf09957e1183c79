import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { yingxiongxinxiUI } from '#gamePlay/ui/generated/yingxiongxinxiUI';
import type { Card, CardSkill } from '../cardBase/Card.ts';
import { heroTables } from '../heroTables.ts';

type Sheet = Pick<
  yingxiongxinxiUI,
  'labLevel' | 'labTitle' | 'labIns' | 'listAttrs' | 'listSkill' | 'boxPunch' | 'imgSkill' | 'labRiseEffLev'
>;

const GRADE_TEXT = 827;

/** The skill that awakening raises: at that level, or as it is before the first awakening. */
export function awakenedSkillOf(card: Card, level?: number): CardSkill | undefined {
  const [dwBaseId, first = 1, grade = 0] = card.Tpl.awkSkill;
  if (!dwBaseId) return undefined;
  const dwLevel = level ?? first;
  const baseInfo = heroTables.skills.getTplInfo(dwBaseId)?.[dwLevel];
  return baseInfo && { dwBaseId, dwLevel, baseInfo, grade, act: card.Insqua >= grade, card };
}

/** Shows anybody's hero as it is: level, grade, attributes, skills, and beside those the one that awakening raises. */
export function drawHeroSheet(view: Sheet, card: Card, awakened?: CardSkill): void {
  view.labLevel.text = card.Level + card.limitoverlv;
  view.labTitle.text = `【${card.JobName}】`;
  view.labIns.text = StrTools.toStr(GRADE_TEXT, [StrTools.uint2Chinese(card.Insqua)]);
  view.listAttrs.array = AttrType.getRoundAttrs(card.Attrs, Math.floor).filter(
    ({ type }) => AttrType.showAttr(type) && AttrType.isBase(type),
  );
  view.listSkill.array = card.showSkills.filter(({ dwBaseId }) => dwBaseId !== awakened?.dwBaseId);
  view.boxPunch.visible = awakened !== undefined;
  if (!awakened) return;
  view.imgSkill.resID = String(awakened.baseInfo.resID);
  view.labRiseEffLev.text = awakened.dwLevel;
  view.boxPunch.gray = !awakened.act;
}
