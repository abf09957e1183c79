import { BattleRwdBoxUI } from '#ui/cells/BattleRwdBoxUI';
import { onTapOrHold } from '../Others/tapOrHold.ts';
import { nameOf } from '../shop/money.ts';
import { SItemTips } from '../tips/SItemTips.ts';
import type { Ware } from './battleGiftRules.ts';

interface Choice {
  /** None in a slot that is empty. */
  item?: Ware;
  isWon?: boolean;
  isTicked?: boolean;
  toggle(item: Ware): void;
}

/** A prize of the pool, or a slot for one. Holding it tells what it is. */
export class BattleRwdBox extends BattleRwdBoxUI<Choice> {
  override onAwake(): void {
    const withItem = (act: (item: Ware) => void) => () => this.dataSource?.item && act(this.dataSource.item);
    onTapOrHold(this, {
      tap: withItem((item) => this.dataSource!.toggle(item)),
      hold: withItem((item) => SItemTips.showTips(item)),
    });
  }

  protected override showData({ item, isWon = false, isTicked = false }: Choice): void {
    this.boxItem.visible = item !== undefined;
    this.boxItem.dataSource = item;
    this.boxItem.gray = isWon;
    this.labName.text = item ? nameOf(item.dwBaseId) : '';
    this.select.visible = isTicked;
  }
}
