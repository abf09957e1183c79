import type { Image } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { Card } from '../../card/cardBase/Card.ts';
import { CardGrid } from '../../card/runtime/CardGrid.ts';

/** He guards a mine, stands in the attack, assists it with another buff, or isn't what the buff asks for. */
export type Hindrance = 'lock' | 'battle' | 'assist' | 'forbid';

const STATES = { lock: 'ing_zhushou.png', battle: 'ing_shangzheng.png', assist: 'ing_gongmin.png' };

interface Candidate {
  card: Card;
  actions: number;
  hindrance?: Hindrance;
  isChosen: boolean;
  toggle(): void;
}

/** A hero who might bring a buff. */
export class DragonVeinBuffCardBox extends CardGrid<Candidate> {
  protected override showData({ card, actions, hindrance, isChosen }: Candidate): void {
    const state = hindrance && hindrance !== 'forbid' ? STATES[hindrance] : undefined;
    this.showCard(card);
    this.mark('team', false);
    this.mark('select', isChosen);
    this.mark('imask', isChosen || hindrance !== undefined);
    this.mark('forbid', hindrance === 'forbid');
    this.write('labHeroAction', String(actions));
    this.getChild<Image>('draVeinState')!.skin = state ? getFullResUrl('uiACBase', state) : '';
  }

  protected override onMouseClick(): void {
    this.dataSource?.toggle();
  }
}
