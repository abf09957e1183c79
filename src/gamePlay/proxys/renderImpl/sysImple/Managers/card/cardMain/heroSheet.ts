import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { yingxiongxinxiUI } from '#gamePlay/ui/generated/yingxiongxinxiUI';
import type { Card, CardSkill } from '../cardBase/Card.ts';

const GRADE_TEXT = 827;

/** Shows anybody's hero as it is: level, grade, attributes, skills, and beside those the one that awakening raises. */
export function drawHeroSheet(view: yingxiongxinxiUI, card: Card, awakened?: CardSkill): void {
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
