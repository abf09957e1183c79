/*
 * Puts the row of a talent's star beside that of the next and leaves the request to raiseStar in
 * the base class. The talent has to be learned already, since renderInfo reads it from infos
 * without a check.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { tianfu4UI } from '#ui/tianfu4UI';
import { SysRef } from '../../SysRef.ts';
import { TalentTip } from './TalentTip.ts';
import { getTplByStar } from './talentRules.ts';

const NEEDS_TOTAL = 331;

/** Where a talent gets its next star, and with it the next level of its skill. */
export class TalentUpStar extends TalentTip<tianfu4UI, { id: number }> {
  constructor() {
    super(tianfu4UI);
  }

  override initPanel(): void {
    this.view.btnUp.on('tap', this, () => this.raiseStar(this._info.id));
  }

  override renderInfo(): void {
    const { view } = this;
    const { infos, talentAllLevel } = SysRef.talentManager;
    const { id, star } = infos.get(this._info.id)!;
    const now = getTplByStar(id, star)!;
    const next = getTplByStar(id, star + 1);
    // At the top star the present row stands in, so that there is something to destructure; the
    // label made from it is hidden below.
    const { upStarLev } = next ?? now;
    view.boxNow.dataSource = now;
    view.labNeed.text = StrTools.toStr(NEEDS_TOTAL, [upStarLev, talentAllLevel]);
    view.labNeed.color = upStarLev > talentAllLevel ? '#d93c3c' : '#bebebe';
    // isHeldBack leaves the price out, so a mere shortage doesn't gray the button and a tap can
    // tell what is missing.
    view.btnUp.gray = this.isHeldBack(id);
    view.boxStep.visible = view.labNeed.visible = view.boxUp.visible = next !== undefined;
    view.labMax.visible = !next;
    if (!next) return;
    view.boxNext.dataSource = next;
    // The price stands in the row of the star to be reached, not in the present one.
    view.boxCost.dataSource = next.upStarCost;
  }
}
