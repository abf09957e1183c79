/*
 * Puts the rollback of one hero to the player, with the items that come back, and sends it once he
 * agrees. `open` has to store hero, items and kind before the panel opens, since `draw` and
 * `confirm` read them from the fields. `confirm` passes two gates in turn, `disOper` and
 * `askBeforeFall`, before anything is sent.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { chushoutishiUI } from '#ui/chushoutishiUI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { CardCmd } from '../CardCmd.ts';
import type { Card } from '../cardBase/Card.ts';
import { ERollBackType, RollbackCode } from './TempleCmd.ts';
import { ROLLBACK_TO, UNDONE_BY_ROLLBACK } from './templeRules.ts';

/** By the kind of rollback. */
const QUESTIONS = [1108, 1109];

/** The last question before a rollback. It stays open until the server has said yes. */
export class CardRecoveryConfirm extends ManagerBase<chushoutishiUI> {
  private card!: Card;
  private items: readonly Item[] = [];
  private kind = 0;

  constructor() {
    super(chushoutishiUI, { free: true, single: false });
  }

  override initManager(): void {
    this.closeOnResult(CardCmd.REQ_CARD_RECOVERY, RollbackCode.DONE);
  }

  open(card: Card, items: readonly Item[], kind: number = ERollBackType.ERBT_NORMAL): void {
    this.card = card;
    this.items = items;
    this.kind = kind;
    this.openMe();
  }

  override initPanel(): void {
    this.view.btnCancel.on('tap', this, this.closeMe);
    this.view.btnSure.on('tap', this, this.confirm);
  }

  override draw(): void {
    // The kind is the index here: 0 asks 1108 and 1 asks 1109.
    this.view.htmlTip.html = StrTools.formatHTMLById(QUESTIONS[this.kind]!);
    this.view.listItems.array = this.items;
    this.view.listItems.scrollTo(0);
  }

  private confirm(): void {
    const { card, kind } = this;
    if (card.disOper(true, UNDONE_BY_ROLLBACK)) return;
    // The request waits in the callback. `card` and `kind` were read beforehand, so a later `open`
    // can't change what is sent.
    SysRef.foreordinationManager.askBeforeFall(card, this.getGpV(ROLLBACK_TO[kind]!.star), () =>
      this.request(CardCmd.REQ_CARD_RECOVERY, { cardonlyid: Number(card.OnlyID), rollbacktype: kind }),
    );
  }
}
