/*
 * Takes an origin and a target hero from the player, asks the server what would go over, and sends
 * the transfer. Both choices arrive through `setTransCard`, where a new origin drops the old items
 * and asks for a preview, and `takePreview` fills them in. Undefined `items` mean that no usable
 * answer has come yet, while an empty list means that there is nothing to move. Success, like
 * closing the page, clears both sides.
 */
import type { pbHeroMove, pbHeroMovePreview } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { yingxiongshendianzizhuanyiUI } from '#ui/yingxiongshendianzizhuanyiUI';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { getBackItems } from '../backItems.ts';
import type { Card } from '../cardBase/Card.ts';
import { REBIRTHS_A_DAY } from '../cardMain/refundRules.ts';
import { wornBy } from '../cardMain/worn.ts';
import { libraRowOf } from '../libra/CardLibraTpl.ts';
import { MoveCode, MovePreviewCode, TempleCmd, TempleTab } from './TempleCmd.ts';
import { TemplePage } from './TemplePage.ts';
import { TransferAddCardPanel } from './TransferAddCardPanel.ts';

const Text = { HELP: 1852, NO_TARGET: 1854, NO_ORIGIN: 1855, NOTHING_TO_MOVE: 1871 } as const;

/**
 * An empty side gives undefined, so its cell is left without data.
 */
const asCell = (card?: Card) => card && { card, tpl: libraRowOf(card.Sign), isTransfer: true };

/** What one hero has been given goes over to another. */
export class CardTransfer extends TemplePage<yingxiongshendianzizhuanyiUI> {
  private origin?: Card;
  private target?: Card;
  /** What goes with the origin, once the server has said it. */
  private items?: readonly Item[];

  constructor() {
    super(yingxiongshendianzizhuanyiUI, TempleTab.TRANSFER);
  }

  override initManager(): void {
    this.listen(TempleCmd.MOVE_PREVIEW, this.takePreview);
    this.listen(TempleCmd.MOVE, this.answered);
    this.listen([UINotice.VCT_REBORN_TIMES, UINotice.MASTER_BASE_ATTRI_CHANGE], this.redraw);
  }

  get transferCnt(): number {
    // Never below zero: with a parameter of 3 and 5 rebirths counted it gives 0, not -2.
    return Math.max(0, this.getGpV(REBIRTHS_A_DAY) - CoinType.getCoinNum(CoinType.REBORN_TIMES));
  }

  setTransCard(card: Card, isTarget: boolean): void {
    if (isTarget) this.target = card;
    else if (card !== this.origin) {
      this.origin = card;
      this.items = undefined;
    }
    // A change of target comes through here too, and asks again if the origin's preview hasn't
    // been taken yet.
    if (this.origin && !this.items)
      this.sendRpcNotice(TempleCmd.MOVE_PREVIEW, { origincard: Number(this.origin.OnlyID) });
    this.redraw();
  }

  private takePreview({ ret, origincard, item, fate, badges }: pbHeroMovePreview): void {
    SendMsgTools.msgByOper(TempleCmd.MOVE_PREVIEW, ret);
    // An answer for an origin that was replaced or cleared meanwhile would list the wrong hero's
    // items, so it is dropped.
    if (ret !== MovePreviewCode.DONE || origincard !== this.origin?.OnlyID) return;
    const operItems = item.map(({ itemid }) => itemid);
    const errItems = item.map(({ itemcount }) => itemcount);
    // Brings the answer into the shape that `getBackItems` takes, with ids and counts in two lists
    // paired by position: 2 of item 5 and 1 of item 7 become [5, 7] and [2, 1].
    const given = { p1: 0, p2: 0, operItems, errItems, items: [], items2: fate, item3: badges };
    this.items = getBackItems(given, wornBy(this.origin));
    this.redraw();
    this.view.listItems.scrollTo(0);
  }

  private answered({ ret, origincard }: pbHeroMove): void {
    SendMsgTools.msgByOper(TempleCmd.MOVE, ret);
    // the player may have chosen others since
    if (ret === MoveCode.DONE && origincard === this.origin?.OnlyID) this.reset();
  }

  private reset(): void {
    this.origin = this.target = this.items = undefined;
    this.redraw();
  }

  override initPanel(): void {
    const { view } = this;
    for (const way of [view.btnOrigin, view.boxNonOrCard]) {
      way.on('tap', this, () => TransferAddCardPanel.getMe().open(this.target, false, this.origin));
    }
    for (const way of [view.btnTransfer, view.boxNonNewCard]) {
      way.on('tap', this, () => TransferAddCardPanel.getMe().open(this.origin, true, this.target));
    }
    view.btnDone.on('tap', this, this.transfer);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override wayBack(): () => void {
    // Read now, because `afterClose` clears the fields before the player returns. They are put
    // back after `goBack`, and with the items among them the preview needn't be asked for again.
    const { origin, target, items } = this;
    const goBack = super.wayBack();
    return () => {
      goBack();
      Object.assign(this, { origin, target, items });
      this.redraw();
    };
  }

  override afterClose(): void {
    this.reset();
  }

  override draw(): void {
    const { view, origin, target } = this;
    view.labCnt.text = this.transferCnt;
    view.boxOrCard.dataSource = asCell(origin);
    view.boxNewCard.dataSource = asCell(target);
    view.boxNonOrCard.visible = !origin;
    view.boxNonNewCard.visible = !target;
    view.listItems.visible = origin !== undefined;
    view.listItems.array = this.items ?? [];
    view.btnDone.gray = !target || !this.items?.length || !this.transferCnt;
    view.btnDone.disabled = origin !== undefined && !this.items; // it isn't known yet whether there is anything to move
  }

  private transfer(): void {
    const { origin, target, items } = this;
    // The items are checked before the target, so the player hears that an origin has nothing to
    // give before he looks for somebody to receive it.
    if (!origin) SendMsgTools.msgByID(Text.NO_ORIGIN);
    else if (!items?.length) SendMsgTools.msgByID(Text.NOTHING_TO_MOVE);
    else if (!target) SendMsgTools.msgByID(Text.NO_TARGET);
    else this.request(TempleCmd.MOVE, { origincard: Number(origin.OnlyID), pointcard: Number(target.OnlyID) });
  }
}
