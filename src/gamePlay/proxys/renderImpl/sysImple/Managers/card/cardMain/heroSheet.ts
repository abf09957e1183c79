import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { SkillTpl } from '#game/resource/pattern/SkillTpl';
import { TplParser } from '#game/resource/pattern/TplParser';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import type { yingxiongxinxiUI } from '#ui/yingxiongxinxiUI';
import type { Card, CardSkill } from '../cardBase/Card.ts';
import { shownCapOf } from './levelRules.ts';

type Sheet = Pick<
  yingxiongxinxiUI,
  'labLevel' | 'labTitle' | 'labIns' | 'listAttrs' | 'listSkill' | 'boxPunch' | 'imgSkill' | 'labRiseEffLev'
>;

const GRADE_TEXT = 827;
/** The global parameter with the level from which no cap is named. */
const UNCAPPED_FROM = 961;

/** The skill that awakening raises: at that level, or as it is before the first awakening. */
export function awakenedSkillOf(card: Card, level?: number): CardSkill | undefined {
  const [dwBaseId, first = 1, grade = 0] = card.Tpl.awkSkill;
  if (!dwBaseId) return undefined;
  const dwLevel = level ?? first;
  const baseInfo = SkillTpl.get(dwBaseId)?.[dwLevel];
  return baseInfo && { dwBaseId, dwLevel, baseInfo, grade, act: card.Insqua >= grade, card };
}

export const mainAttrsOf = ({ Attrs }: Card) =>
  AttrType.getRoundAttrs(Attrs, Math.floor).filter(({ type }) => AttrType.showAttr(type) && AttrType.isBase(type));

/** A level that the crystal lends may be above the hero's own cap, which then says nothing. */
export function drawLevelCap({ labMaxLevel }: yingxiongxinxiUI, card: Card): void {
  const cap = shownCapOf(card.hero);
  labMaxLevel.text = `/${cap}`;
  labMaxLevel.visible = card.Level <= cap && card.Level < TplParser.getIns().getGpV(UNCAPPED_FROM);
}

/** Shows anybody's hero as it is: level, grade, attributes, skills, and beside those the one that awakening raises. */
export function drawHeroSheet(view: Sheet, card: Card, awakened?: CardSkill): void {
  view.labLevel.text = card.Level + card.limitoverlv;
  view.labTitle.text = `【${card.JobName}】`;
  view.labIns.text = StrTools.toStr(GRADE_TEXT, [StrTools.uint2Chinese(card.Insqua)]);
  view.listAttrs.array = mainAttrsOf(card);
  view.listSkill.array = card.showSkills.filter(({ dwBaseId }) => dwBaseId !== awakened?.dwBaseId);
  view.boxPunch.visible = awakened !== undefined;
  if (!awakened) return;
  view.imgSkill.resID = String(awakened.baseInfo.resID);
  view.labRiseEffLev.text = awakened.dwLevel;
  view.boxPunch.gray = !awakened.act;
}
