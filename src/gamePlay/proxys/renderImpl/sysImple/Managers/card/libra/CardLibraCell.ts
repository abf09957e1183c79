import { CardLibraCellUI } from '#ui/cells/CardLibraCellUI';
import { getTxMarkRes } from '../rarities.ts';
import type { LibraGroup } from './campPage.ts';

const ROW_HEIGHT = 273;

/** One group of a camp's heroes, as high as all of its rows. */
export class CardLibraCell extends CardLibraCellUI<LibraGroup> {
  protected override showData({ rarity, collected, heroes }: LibraGroup): void {
    const { cards } = this;
    const rows = Math.ceil(heroes.length / cards.repeatX);
    this.imgTx.skin = getTxMarkRes(rarity);
    this.num.text = `${collected}/${heroes.length}`;
    cards.height = rows * (ROW_HEIGHT + cards.spaceY) - cards.spaceY;
    cards.array = heroes;
    this.height = cards.y + cards.height;
  }
}
