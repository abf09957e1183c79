import type { stRsGoods } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { maoxianzi4UI } from '#ui/maoxianzi4UI';
import { SysRef } from '../../../SysRef.ts';
import { EventWindow } from '../base/EventWindow.ts';
import { DiceOpt, Square } from './AdventureCmd.ts';

interface Stall {
  /** Unknown while the pawn stands elsewhere; none if it has come by a crazy throw, which keeps the pedlar for later. */
  goods?: readonly stRsGoods[];
  isDone: boolean;
  iscraze: boolean;
}

/** A square on which a pedlar waits. Closing its window doesn't send him away. */
export class AdventureShopManager extends EventWindow<maoxianzi4UI, Stall> {
  constructor() {
    super(maoxianzi4UI, { atlas: 'shop.json' });
  }

  showMe(goods: readonly stRsGoods[] | undefined, isDone: boolean, iscraze: boolean): void {
    this.show({ goods, isDone, iscraze });
  }

  private send(opt: number, id?: Id): void {
    SysRef.adventureMain.adventure.reqEvent(Square.SHOP, this.shown.iscraze, opt, id);
  }

  override initPanel(): void {
    this.view.btnDone.on('tap', this, () => {
      this.send(DiceOpt.END);
      this.closeMe();
    });
  }

  override draw(): void {
    const { view } = this;
    const { goods, isDone } = this.shown;
    view.listGoods.array = (goods ?? []).map((one) =>
      isDone ? one : { ...one, buy: () => this.send(DiceOpt.BUY, one.i64Id) },
    );
    view.imgEmpty.visible = !goods;
    view.boxStored.visible = goods?.length === 0;
    view.btnDone.disabled = isDone;
  }
}
