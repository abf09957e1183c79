/*
 * Draws a talent either in the list of all talents or as an offer for a slot, and opens the window
 * that fits on a tap. Whether the entry has a pos tells the two uses apart, and info tells whether
 * the talent is learned.
 */
import { Filter } from '#engine';
import { TalentStudyBoxUI } from '#ui/cells/TalentStudyBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { TalentStudyInfo } from '../TalentStudyInfo.ts';
import { TalentWearTips, TipFor } from '../TalentWearTips.ts';
import { skillTplOf } from '../talentLooks.ts';
import { getTplByStar, type Talent } from '../talentRules.ts';
import type { TalentTpl } from '../tpl/TalentTpl.ts';

interface TalentEntry {
  tpl: TalentTpl;
  /** If it is learned. */
  info?: Talent;
  /** The slot for which it is offered; in the list of all talents there is none. */
  pos?: number;
}

const UNLEARNED = new Filter().saturation(-100).brightness(-20);

/** A talent in a list. */
export class TalentStudyBox extends TalentStudyBoxUI<TalentEntry> {
  override onAwake(): void {
    this.on('tap', this, this.tapped);
  }

  protected override showData({ tpl, info, pos }: TalentEntry): void {
    const talents = SysRef.talentManager;
    // A learned talent looks like the skill of its present star, not like that of the row in the
    // entry.
    const skill = skillTplOf(info ? getTplByStar(info.id, info.star)! : tpl);
    this.imgIcon.resID = String(skill.resID);
    this.imgIcon.filters = info ? [] : [UNLEARNED];
    this.imgLock.visible = !info;
    this.labName.text = info ? skill.name : tpl.name;
    // A talent that is learned but still at level 0 shows no level.
    this.boxLev.visible = Boolean(info?.level);
    this.labLev.text = info?.level ?? '';
    this.listStar.Star = info?.star ?? 0;
    // The dot for growing belongs to the list of all talents, the mark for worn ones to the
    // offers.
    this.imgTip.visible = pos === undefined && talents.canGrow(tpl.ID);
    this.boxWorn.visible = pos !== undefined && talents.isWorn(tpl.ID);
  }

  private tapped(): void {
    const { tpl, info, pos } = this.dataSource!;
    // Compared with undefined because slot 0 is a valid one.
    if (pos !== undefined) TalentWearTips.getMe().open({ ...tpl, type: TipFor.OFFERED, pos });
    else if (info) TalentStudyInfo.getMe().open(tpl);
    else TalentWearTips.getMe().open({ ...tpl, type: TipFor.UNLEARNED });
  }
}
