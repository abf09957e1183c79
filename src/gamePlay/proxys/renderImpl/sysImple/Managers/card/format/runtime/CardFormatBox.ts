/*
 * Draws a hero of the bench and turns a tap on him into a move in the editor that is open. Drawing
 * and tapping both fetch that editor anew and read from it who is placed, so the cell keeps no
 * line-up state of its own. The moves themselves are left to the editor's addCard and delCard.
 */
import type { Image, Label, ProgressBar } from '#engine';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { SysRef } from '../../../../SysRef.ts';
import { EventSoundRes } from '../../../sound/EventSoundRes.ts';
import type { Card } from '../../cardBase/Card.ts';
import { CardGrid } from '../../runtime/CardGrid.ts';
import { isDead, Refusal } from '../admission.ts';
import { CardFormatType } from '../CardFormatType.ts';

/** A hero on the bench. A tap puts him on the grid, takes him off, or tells why he can't join. */
export class CardFormatBox extends CardGrid<Card> {
  protected override showData(card: Card): void {
    const editor = CardFormatType.getFormatMain()!;
    const { args } = editor;
    const team = editor.saveCard.get(card.OnlyID);
    const isHere = team === editor.teamIndex;
    const duty = editor.dutyOf(card);
    // Where the editor reports a duty, its isSpent decides alone, even when false; isShutOut is
    // asked only without one.
    const isForbidden = duty?.isSpent ?? Boolean(args.isShutOut?.(card));
    this.showCard(card);
    this.showHealth(card, args.showWounds);
    this.mark('select', isHere);
    this.mark('imask', isHere || isForbidden || isDead(card) || Boolean(duty?.isBusy));
    this.mark('forbid', isForbidden && !isHere);
    this.mark('imgAid', Boolean(card.aid));
    this.mark('imgLimit', Boolean(card.limit));
    this.mark('imgHeroAction', duty !== undefined);
    this.getChild<Label>('labHeroAction')!.text = duty?.actionsLeft ?? '';
    this.getChild<Image>('draVeinState')!.skin = duty?.state ? getFullResUrl('uiACBase', duty.state) : '';
    this.getChild<Image>('teamName')!.skin =
      editor.isMultiTeam && team !== undefined ? `ui/zhandou/img_${team + 1}dui.png` : '';
    // A placed hero isn't greyed for his own kind, only others of that kind still on the bench.
    this.gray = args.banOn?.(card) !== undefined || (team === undefined && editor.saveSign.has(card.Sign));
  }

  private showHealth(card: Card, withBar = false): void {
    const { ext } = card;
    this.mark('imgHired', Boolean(ext?.hireOnlyId));
    this.mark('imgDead', isDead(card));
    this.mark('imgHP', ext !== undefined && withBar);
    // A missing or zero maximum counts as 1, and health above the maximum still shows as a full
    // bar.
    if (ext) this.getChild<ProgressBar>('progHP')!.value = Math.min(1, ext.hpnow / (ext.hpMax || 1));
  }

  /**
   * The order of the checks decides which reason the player is told. A hero in another team is
   * refused as a duplicate kind, not moved here, and one who is busy or spent gets no message.
   */
  protected override onMouseClick(card: Card): void {
    SysRef.soundCtrl?.playEffectSound(EventSoundRes.UI_BTN_CLICK);
    const editor = CardFormatType.getFormatMain()!;
    const ban = editor.args.banOn?.(card);
    const duty = editor.dutyOf(card);
    // one who stands there though he may not can always be taken off
    if (editor.saveCard.get(card.OnlyID) === editor.teamIndex) editor.delCard(card);
    else if (isDead(card)) SendMsgTools.msgByID(Refusal.CANNOT_FIGHT);
    else if (ban !== undefined) SendMsgTools.message(ban);
    else if (editor.saveSign.has(card.Sign)) SendMsgTools.msgByID(Refusal.SAME_KIND);
    else if (editor.args.isShutOut?.(card)) SendMsgTools.msgByID(Refusal.CANNOT_FIGHT);
    else if (!duty?.isBusy && !duty?.isSpent) editor.addCard(card, true);
  }
}
