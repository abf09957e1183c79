/*
 * Compares a talent's attributes at its level with those of the next and requests that level when
 * the button is tapped. Both the tap and renderInfo look the talent up by id, so a redraw after a
 * notice is enough to show the new level. A missing row for level + 1 means that the top is
 * reached.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { tianfu5UI } from '#ui/tianfu5UI';
import { SysRef } from '../../SysRef.ts';
import { LevelUpCode, TalentCmd } from './TalentCmd.ts';
import { holdsOrHears, TalentTip } from './TalentTip.ts';
import { skillTplOf } from './talentLooks.ts';
import { getTplByLevel, getTplByStar, levelObstacle } from './talentRules.ts';

const NEEDS_STAR = 368;
const STAR_NAMES = [1276, 1277, 1278, 1279];

/** Where a talent gets its next level. */
export class TalentUpLevel extends TalentTip<tianfu5UI, { id: number }> {
  constructor() {
    super(tianfu5UI);
  }

  /**
   * Stars count from 1: star 2 reads index 1, which is 1277. Star 0 and stars above 4 find no
   * entry and give the fallback text.
   */
  static getSkillLevName(star: number): string {
    const name = STAR_NAMES[star - 1];
    return name ? StrTools.toStr(name) : '等级错误';
  }

  override initPanel(): void {
    this.view.btnUp.on('tap', this, () => {
      const talent = SysRef.talentManager.infos.get(this._info.id)!;
      const obstacle = levelObstacle(talent, holdsOrHears);
      // A shortage ends here, as holdsOrHears has told the player of it by now. Any other obstacle
      // still lets the request go out.
      if (obstacle !== LevelUpCode.ITEMS_SHORT) this.request(TalentCmd.REQ_UP_LEVEL, { id: talent.id });
    });
  }

  override renderInfo(): void {
    const { view } = this;
    const { id, star, level } = SysRef.talentManager.infos.get(this._info.id)!;
    const starRow = getTplByStar(id, star)!;
    const skill = skillTplOf(starRow);
    const next = getTplByLevel(id, level + 1);
    // Where level 0 has no row, the next row lends its types with values of 0. So a talent must
    // have a row for its level or for the one after it.
    const now = getTplByLevel(id, level)?.attr ?? next!.attr.map(({ type }) => ({ type, value: 0 }));
    const after = AttrType.arr2Dic(next?.attr ?? []);
    view.imgIcon.resID = String(skill.resID);
    view.labName.text = skill.name;
    view.listStar.Star = star;
    view.labCap.text = `${level}/${starRow.lev}`;
    view.labLev.text = level;
    view.labLev2.text = level + 1;
    view.listAttr.array = now.map((attr) => ({ ...attr, nextValue: after[attr.type] }));
    view.boxUp.visible = view.imgArrow.visible = view.labLev2.visible = next !== undefined;
    view.labMax.visible = !next;
    // All that follows reads next; at the top boxUp is hidden already.
    if (!next) return;
    view.boxCost.setItem(next.upLevCost[0]!);
    view.labNeed.text = StrTools.toStr(NEEDS_STAR, [TalentUpLevel.getSkillLevName(next.star)]);
    // The level row names the star that it needs: a next.star of 3 grays the button at star 2 and
    // no longer at star 3.
    view.btnUp.gray = next.star > star;
    view.labNeed.color = next.star > star ? '#d93c3c' : '#bebebe';
  }
}
