import { AttrCell } from '../../attr/AttrCell.ts';
import { CardAttrPanel } from '../CardAttrPanel.ts';

/** An attribute of a hero, which a tap explains if it has a `tipDesc`. */
export class CardAttrCell extends AttrCell {
  constructor() {
    super();
    this.on('tap', this, this.explain);
  }

  private explain(): void {
    if (this.dataSource?.tipDesc) CardAttrPanel.getMe().showDesc(this);
  }
}
