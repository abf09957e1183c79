/*
 * Shows a talent slot of a hero and decides what a tap on it does. The entry brings the state of
 * the slot; whether the player may act on the hero is asked of CardTool, both when drawing and at
 * the tap.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { TalentGidsBoxUI } from '#ui/cells/TalentGidsBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { CardTool } from '../../card/CardTool.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { isInCrystal } from '../../card/cardBase/holds.ts';
import type { FateGridTpl } from '../../fate/tpl/FateGridTpl.ts';
import { TalentBrowseManager } from '../TalentBrowseManager.ts';
import { TalentWearTips, TipFor } from '../TalentWearTips.ts';
import { skillTplOf } from '../talentLooks.ts';
import type { TalentTpl } from '../tpl/TalentTpl.ts';

export interface TalentSlot {
  lock: boolean;
  card: Card;
  /** The row of the star of what is worn in it. */
  tpl?: TalentTpl;
  pos: number;
  gridTpl?: FateGridTpl;
}

const Opens = { AT_STAR: 367, AT_SPIRIT: 2138 } as const;

/** One of a hero's slots for talents. */
export class TalentGidsBox extends TalentGidsBoxUI<TalentSlot> {
  override onAwake(): void {
    this.on('tap', this, this.tapped);
  }

  protected override showData({ lock, card, tpl }: TalentSlot): void {
    // The talent of a locked slot is ignored, so only the lock is shown.
    const skill = lock ? undefined : tpl && skillTplOf(tpl);
    const isEmpty = !lock && !tpl;
    this.imgLock.visible = lock;
    this.imgAdd.visible = isEmpty && CardTool.openCardCanOper();
    this.imgIcon.visible = this.boxName.visible = skill !== undefined;
    this.imgTip.visible =
      isEmpty && CardTool.openCardCanOper() && !isInCrystal(card) && SysRef.talentManager.hasUnworn(card);
    // Icon and name box are hidden by now, so what they held before may stay.
    if (!skill) return;
    this.imgIcon.resID = String(skill.resID);
    this.labName.text = skill.name;
  }

  private tapped(): void {
    const { lock, tpl, pos, gridTpl } = this.dataSource!;
    // This comes before the check of whose hero it is, so a worn talent can be looked at on any
    // hero; choosing one needs the player's own.
    if (tpl && !lock) TalentWearTips.getMe().open({ ...tpl, type: TipFor.WORN, pos });
    else if (!CardTool.openCardCanOper()) return;
    else if (!lock) TalentBrowseManager.getMe().open(pos);
    else if (gridTpl)
      SendMsgTools.msgByID(gridTpl.pos > 0 ? Opens.AT_SPIRIT : Opens.AT_STAR, [gridTpl.star, gridTpl.pos]);
  }
}
