import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { wangzuo2UI } from '#gamePlay/ui/generated/wangzuo2UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { getCardsByCamp2 } from '../bagQueries.ts';
import { Camp } from '../Camp.ts';
import { CardCmd } from '../CardCmd.ts';
import type { Card } from '../cardBase/Card.ts';
import { isInCrystal } from '../cardBase/holds.ts';

const NONE_CHOSEN_TEXT = 769;

const inOrder = (a: Card, b: Card) => b.Level - a.Level || b.Star - a.Star || a.Camp - b.Camp || a.CardID - b.CardID;

/** Where one side of a transfer is chosen, among those that suit the other. */
export class TransferAddCardPanel extends ManagerBase<wangzuo2UI> {
  private other?: Card;
  private isTarget = false;
  private chosen?: Card;
  private listed: readonly Card[] = [];

  constructor() {
    super(wangzuo2UI, { free: true, single: false });
  }

  override initManager(): void {
    this.listen([CardCmd.CARD_REFRESH, CardCmd.FORMAT_REFRESH, CardCmd.BAG_REFRESH], this.redraw);
  }

  open(reference: Card | undefined, isTarget: boolean, current?: Card): void {
    this.other = reference;
    this.isTarget = isTarget;
    this.chosen = current;
    this.openMe();
  }

  private suits(card: Card): boolean {
    const { other, isTarget } = this;
    if (card === other || (!isTarget && isInCrystal(card))) return false;
    return !other || (isTarget ? card.Star >= other.Star : card.Star <= other.Star);
  }

  override initPanel(): void {
    const { view } = this;
    view.listType.selectHandler = () => {
      view.listCard.scrollTo(0);
      this.redraw();
    };
    view.listCard.selectHandler = (index) => {
      this.chosen = this.listed[index] ?? this.chosen;
    };
    view.btnCancel.on('tap', this, this.closeMe);
    view.btnConfirm.on('tap', this, this.confirm);
  }

  override preOpen(): void {
    this.view.listType.selectedIndex = 0;
    this.view.listCard.scrollTo(0);
  }

  override draw(): void {
    const { listCard, listType, labNoCardTip } = this.view;
    const cards = getCardsByCamp2(Camp.allCampArr[listType.selectedIndex]!);
    this.listed = cards.filter((card) => this.suits(card)).sort(inOrder);
    const index = this.listed.indexOf(this.chosen!);
    listCard.array = this.listed;
    listCard.selectedIndex = index;
    listCard.visible = this.listed.length > 0;
    labNoCardTip.visible = !listCard.visible;
  }

  private confirm(): void {
    const card = this.listed[this.view.listCard.selectedIndex];
    if (!card) {
      SendMsgTools.msgByID(NONE_CHOSEN_TEXT);
      return;
    }
    SysRef.cardTransfer!.setTransCard(card, this.isTarget);
    this.closeMe();
  }
}
