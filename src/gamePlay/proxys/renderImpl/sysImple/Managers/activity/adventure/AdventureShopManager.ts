import type { Label } from '#engine';
import type { stRsGoods } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { maoxianzi4UI } from '#ui/maoxianzi4UI';
import { SysRef } from '../../../SysRef.ts';
import { EventWindow } from '../base/EventWindow.ts';
import { DiceOpt, Square } from './AdventureCmd.ts';

const Nobody = { ELSEWHERE: '走到这一格，货郎才开张', STORED: '疯狂投掷遇到的货郎，在「存着的事」里' } as const;

interface Stall {
  /** None if the pawn stands elsewhere, or has come by a crazy throw. */
  goods: readonly stRsGoods[];
  isDone: boolean;
  iscraze: boolean;
  isHere: boolean;
}

/** A square on which a pedlar waits. Closing its window doesn't send him away. */
export class AdventureShopManager extends EventWindow<maoxianzi4UI, Stall> {
  constructor() {
    super(maoxianzi4UI, { atlas: 'shop.json' });
  }

  showMe(goods: readonly stRsGoods[], isDone: boolean, iscraze: boolean, isHere = true): void {
    this.show({ goods, isDone, iscraze, isHere });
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
    const { goods, isDone, isHere } = this.shown;
    view.listGoods.array = goods.map((one) =>
      isDone ? one : { ...one, buy: () => this.send(DiceOpt.BUY, one.i64Id) },
    );
    view.imgEmpty.visible = goods.length === 0;
    view.imgEmpty.getChild<Label>('words')!.text = isHere ? Nobody.STORED : Nobody.ELSEWHERE;
    view.btnDone.disabled = isDone;
  }
}
