/*
 * Fills the head of a result view and plays the sound and effect of a win or a loss. Each
 * outcome's effect is created when first shown and then kept by its id, so a later show replays
 * it, while hide only makes the effects invisible.
 */
import type { Image, Label, Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SysRef } from '../../../SysRef.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';
import { OutcomeEff } from '../CombatConst.ts';

/** A view with the piece `Verdict`. */
interface TitledView {
  boxEff: Sprite;
  imgVerdict: Image;
  boxCourse: Sprite;
  labCourse: Label;
}

/** The head of a result between players: its word, the effect behind that, its sound, and how the battle went. */
export class VerdictTitle {
  private readonly effects = new Map<number, SkEffect>();

  constructor(private readonly view: TitledView) {}

  show(won: boolean, course: readonly string[]): void {
    const { boxEff, imgVerdict, boxCourse, labCourse } = this.view;
    const id = won ? OutcomeEff.WON : OutcomeEff.LOST;
    SysRef.soundCtrl.playEffectSound(won ? EventSoundRes.SUCCESS : EventSoundRes.FAILED);
    imgVerdict.skin = getFullResUrl('uiACBase', won ? 'tx_shengli.png' : 'tx_shibai.png');
    boxCourse.visible = course.length > 0;
    labCourse.text = course.join('，');
    // Both effects play in the same box, so one left from an earlier outcome would show together
    // with the new one.
    this.hide();
    const effect = this.effects.get(id) ?? ResGetTools.playSkEffect(boxEff, id, 'show')!;
    this.effects.set(id, effect);
    effect.visible = true;
    // Set anew before the replay: when "show" stops, the effect goes on in "loop".
    effect.stopCb = () => effect.changeMotion('loop', true);
    effect.changeMotion('show', false, true);
  }

  hide(): void {
    for (const effect of this.effects.values()) effect.visible = false;
  }
}
