/*
 * Shows how one learned talent stands now and opens the tips that raise its level or star. The
 * info holds just the ID; each drawing reads star and level from the talent manager, so the
 * notices that the base class listens to need nothing but a redraw. The ID must be in infos, since
 * renderInfo takes the talent without a check.
 */
import { tianfu6UI } from '#ui/tianfu6UI';
import { SysRef } from '../../SysRef.ts';
import { TalentTip } from './TalentTip.ts';
import { TalentUpLevel } from './TalentUpLevel.ts';
import { TalentUpStar } from './TalentUpStar.ts';
import { inBag } from './talentLooks.ts';
import { getTplByLevel, getTplByStar, levelObstacle } from './talentRules.ts';
import type { TalentTpl } from './tpl/TalentTpl.ts';

/** A learned talent, and the two ways in which it grows. */
export class TalentStudyInfo extends TalentTip<tianfu6UI, Pick<TalentTpl, 'ID'>> {
  constructor() {
    super(tianfu6UI);
  }

  override initPanel(): void {
    this.view.btnUpLevel.on('tap', this, () => TalentUpLevel.getMe().open({ id: this._info.ID }));
    this.view.btnUpStar.on('tap', this, () => TalentUpStar.getMe().open({ id: this._info.ID }));
  }

  override renderInfo(): void {
    const { view } = this;
    const talents = SysRef.talentManager;
    const talent = talents.infos.get(this._info.ID)!;
    const { id, star, level } = talent;
    const starRow = getTplByStar(id, star)!;
    view.boxSkill.dataSource = starRow;
    view.labCap.text = starRow.lev;
    view.boxLev.visible = level > 0;
    view.labLev.text = level;
    // At level 0 the row of level 1 lends its attribute types with values of 0. They are spread
    // into new objects, so the template row keeps its numbers.
    view.listAttr.array = getTplByLevel(id, level || 1)!.attr.map((attr) => (level ? attr : { ...attr, value: 0 }));
    // Drawing passes inBag as the price check, because holdsOrHears would tell the player of a
    // shortage at each redraw.
    view.imgTipLevel.visible = !levelObstacle(talent, inBag);
    view.imgTipStar.visible = talents.canGrow(id);
  }
}
