import type { Image, Sprite } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SysRef } from '../../../SysRef.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';

const EFFECTS = { won: 1028, lost: 1029 };

/** The head of a result between players: its word, the effect behind that, and its sound. */
export class VerdictTitle {
  private readonly effects = new Map<number, SkEffect>();

  constructor(private readonly view: { boxEff: Sprite; imgVerdict: Image }) {}

  show(won: boolean): void {
    const { boxEff, imgVerdict } = this.view;
    const id = won ? EFFECTS.won : EFFECTS.lost;
    SysRef.soundCtrl?.playEffectSound(won ? EventSoundRes.SUCCESS : EventSoundRes.FAILED);
    imgVerdict.skin = getFullResUrl('uiACBase', won ? 'tx_shengli.png' : 'tx_shibai.png');
    this.hide();
    const effect = this.effects.get(id) ?? ResGetTools.playSkEffect(boxEff, id, 'show')!;
    this.effects.set(id, effect);
    effect.visible = true;
    effect.stopCb = () => effect.changeMotion('loop', true);
    effect.changeMotion('show', false, true);
  }

  hide(): void {
    for (const effect of this.effects.values()) effect.visible = false;
  }
}
