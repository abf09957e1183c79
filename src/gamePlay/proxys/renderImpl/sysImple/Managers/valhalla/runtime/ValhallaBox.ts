/*
 * Draws one Valhalla cell as locked, waiting, empty or filled, and routes a tap on it: an open
 * cell leads to `ValCardPanel`, the next one to a confirmed request to open it, and a later one to
 * a notice.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ValhallaBoxUI } from '#ui/cells/ValhallaBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { CardCamp } from '../../card/CardCamp.ts';
import { CardJob } from '../../card/CardJob.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { tellShortage } from '../../shop/money.ts';
import { ValCardPanel } from '../ValCardPanel.ts';
import { ValhallaOper } from '../ValhallaCmd.ts';
import type { ValhallaCell } from '../ValhallaManager.ts';

const Text = { EARLIER_CELLS_FIRST: 1448, OPEN_FOR: 1455 } as const;

/** A cell of Valhalla. */
export class ValhallaBox extends ValhallaBoxUI<ValhallaCell> {
  override onAwake(): void {
    // The cell is read at the tap, so a box that has been given other data acts on its present
    // cell.
    this.on('tap', this, () => this.tapped(this.dataSource!));
  }

  protected override showData({ act, canAct, price: [price], card, tip }: ValhallaCell): void {
    this.hide.visible = card !== undefined;
    this.imgLock.visible = !act;
    this.labWait.visible = !act && !canAct;
    // Only the first cost is shown, and only on the next cell to open; `tellShortage` gets them
    // all.
    this.boxCost.dataSource = canAct && price ? { itemID: price.type, cost: price.value } : null;
    this.imgAdd.visible = act && !card;
    this.tip.visible = tip;
    // All below reads the hero; without one these views keep their former contents.
    if (!card) return;
    this.icon.resID = card.Tpl.bust || card.Head;
    this.star.dataSource = card;
    this.camp.skin = getFullResUrl('uiACBase', CardCamp.getGridFlagRes(card.Camp));
    this.job.skin = CardJob.getBaseIcon(card.Job);
    this.labName.text = card.Name;
    this.listAttr.array = card.BaseTpl.valAttr;
  }

  private tapped(cell: ValhallaCell): void {
    if (cell.act) ValCardPanel.getMe().showMe(cell);
    else if (!cell.canAct) SendMsgTools.msgByID(Text.EARLIER_CELLS_FIRST);
    else if (!tellShortage(cell.price))
      MessageBox.showMsg(StrTools.toStr(Text.OPEN_FOR, [cell.price[0]?.value]), () =>
        SysRef.valhallaManager.operate(ValhallaOper.OPEN, cell),
      );
  }
}
