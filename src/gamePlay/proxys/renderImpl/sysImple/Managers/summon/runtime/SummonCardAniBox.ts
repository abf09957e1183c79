import { clock, type Image } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { SummonCardAniBoxUI } from '#ui/cells/SummonCardAniBoxUI';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import { EventSoundRes } from '../../sound/EventSoundRes.ts';

export interface DrawnHero {
  card: Card;
  /** Above 0 he has a show of his own. */
  showCardAni: number;
}

const Effect = { BACK: 1035, RARE_BACK: 1036, GLOW: 1046 } as const;
/** The share of its time after which a turning card shows only its edge. */
const EDGE_ON = 0.1;
const Order = { RESTING: 1, TURNING: 10 } as const;

/** A drawn hero's card. It lies face down until it is turned, and serves one result only. */
export class SummonCardAniBox extends SummonCardAniBoxUI<DrawnHero> {
  private back?: SkEffect;

  override onAwake(): void {
    this.on('destroy', this, () => clock.cancelAll(this));
  }

  protected override showData({ card, showCardAni }: DrawnHero): void {
    this.face.dataSource = card;
    this.face.getChild<Image>('rim')!.skin = getFullResUrl('uiACBase', `rim-${card.Tpl.tx}.png`);
    this.face.visible = false;
    this.back = ResGetTools.playSkEffect(this.boxEff, showCardAni ? Effect.RARE_BACK : Effect.BACK, 'loop', true)!;
  }

  showAni(turned: () => void): void {
    const back = this.back!;
    const isRare = this.dataSource!.showCardAni > 0;
    back.changeMotion('show', false, true);
    back.stopCb = () => {
      this.showFace();
      turned();
    };
    SysRef.soundCtrl?.playEffectSound(isRare ? EventSoundRes.SUMMON_1 : EventSoundRes.SUMMON_2);
    if (isRare) this.zOrder = Order.TURNING;
    else clock.once(back.circleT * EDGE_ON, this, this.uncover);
  }

  /** Its final look. */
  showFace(): void {
    if (!this.back) return;
    this.back.destroy();
    this.back = undefined;
    this.zOrder = Order.RESTING;
    this.uncover();
    if (!this.dataSource!.showCardAni) return;
    this.imgLight.visible = true;
    ResGetTools.playSkEffect(this.boxEff, Effect.GLOW, 'texiao', true);
  }

  private uncover(): void {
    this.face.visible = true;
  }
}
