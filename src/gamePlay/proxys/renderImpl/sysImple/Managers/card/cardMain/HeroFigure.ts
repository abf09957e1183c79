import type { Channel, Sprite } from '#engine';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../cardBase/Card.ts';
import { ModelType } from '../ModelType.ts';

/** A hero who stands in a box, in the skin that it wears. One figure serves all heroes, one after the other. */
export class HeroFigure {
  private readonly box: Sprite;
  private role?: PlayerUIRole;
  private model = 0;
  private voice?: Channel;

  constructor(box: Sprite) {
    this.box = box;
  }

  /** One that isn't `own` wears what its owner has chosen. */
  show(card: Card, own = true): void {
    const model = ModelType.getModelID(card.CardID, true, false, true, own, card);
    if (model === this.model) return;
    this.model = model;
    if (this.role) this.role.changeModel({ type: ModelType.CLOTHS, model });
    else this.role = this.box.addChild(ModelType.createUIModel(model));
  }

  /** Lets it say one of its greetings, if voices are on. */
  greet({ Tpl }: Card): void {
    const greetings = Tpl.sound.split('|').filter((name) => name && name !== '0');
    const one = greetings[Math.floor(Math.random() * greetings.length)];
    if (one) this.voice = SysRef.soundCtrl.playEffectSound(`${one}.mp3`, true, true) ?? this.voice;
  }

  hush(): void {
    this.voice?.stop();
    this.voice = undefined;
  }
}
