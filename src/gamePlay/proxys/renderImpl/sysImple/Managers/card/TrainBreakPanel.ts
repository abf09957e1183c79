/*
 * Compares the attribute caps of a hero's present training stage with those of the next one, and
 * sends the request to break through. The stage comes in as a snapshot through showMe, which opens
 * the window or redraws an open one; nothing here moves it on, so a new stage appears when showMe
 * is called again. Changes of the bag or the player's level merely redraw what is there.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { xunlian1UI } from '#ui/xunlian1UI';
import { ManagerBase } from '../ManagerBase.ts';
import { tellShortage } from '../shop/money.ts';
import { CardCmd, TrainOper } from './CardCmd.ts';
import { breakRow, capsOf } from './trainRules.ts';

const LEVEL_TOO_LOW = 37;

/** A kind of hero with its rarity, at a stage that isn't the last. */
interface Trainee {
  sign: number;
  tx: number;
  lev: number;
}

/** Where a hero's training reaches its next stage, and higher caps. */
export class TrainBreakPanel extends ManagerBase<xunlian1UI> {
  private trainee?: Trainee;

  constructor() {
    super(xunlian1UI, { free: true });
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, UINotice.PLAYER_LEVEL_CHANGE], this.redraw);
  }

  showMe(trainee: Trainee): void {
    this.trainee = trainee;
    if (this.isOpen) this.redraw();
    else this.openMe();
  }

  override beforeOpen(): boolean {
    // draw and breakThrough read the trainee unchecked, so this is false until showMe has been
    // called.
    return this.trainee !== undefined;
  }

  override initPanel(): void {
    this.view.btnBreak.on('tap', this, this.breakThrough);
  }

  override draw(): void {
    const { view } = this;
    const { tx, lev } = this.trainee!;
    // At stage 3 this reads the row of stage 4. Whoever calls showMe must know that it exists, or
    // this line throws.
    const { reqLev, cost } = breakRow(lev + 1)!;
    // Looked up by type below, so the two lists of caps needn't have the same order.
    const next = AttrType.arr2Dic(capsOf(lev + 1, tx));
    view.listAttr.array = capsOf(lev, tx).map(({ type, value }) => ({
      imgIcon: getFullResUrl('icon', AttrType.getSimbolRes(type)),
      name: AttrType.toName(type),
      now: String(value),
      next: String(next[type] || ''),
    }));
    view.labStar1.text = lev;
    view.labStar2.text = lev + 1;
    view.labLev.text = `${MyLogicData.getLevel()}/${reqLev}`;
    view.boxCost.setItem(cost[0]!);
    view.btnBreak.gray = MyLogicData.getLevel() < reqLev;
  }

  private breakThrough(): void {
    const { sign, lev } = this.trainee!;
    const { reqLev, cost } = breakRow(lev + 1)!;
    // The level is tested before the cost, so who lacks both is told of the level alone.
    if (MyLogicData.getLevel() < reqLev) SendMsgTools.msgByID(LEVEL_TOO_LOW, [reqLev]);
    else if (!tellShortage(cost)) this.request(CardCmd.REQ_TRAIN, { opt: TrainOper.BREAK_THROUGH, cardbelongid: sign });
  }
}
