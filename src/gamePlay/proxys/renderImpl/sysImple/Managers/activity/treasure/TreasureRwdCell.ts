import { TreasureRwdCellUI } from '#ui/cells/TreasureRwdCellUI';
import type { TreasureTpl } from './TreasureTpl.ts';

/** `value` is what the player has paid in. */
type Step = Pick<TreasureTpl, 'cnt' | 'money'> & { value: number };

/** A draw on the track. */
export class TreasureRwdCell extends TreasureRwdCellUI<Step> {
  protected override showData({ cnt, money, value }: Step): void {
    this.labNum.text = `第${cnt}`;
    this.imgGot.visible = value >= money;
    this.money.text = money / 100;
  }
}
