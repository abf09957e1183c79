/*
 * Offers the player's heroes of one camp and hands the confirmed one to the subclass. `draw`
 * narrows the camp's heroes through `offer` and keeps the result in `listed`, the array that list
 * indexes refer to. `confirm` passes the selected hero to `take` and then closes the window.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { wangzuo2UI } from '#ui/wangzuo2UI';
import { ManagerBase } from '../ManagerBase.ts';
import { getCardsByCamp2 } from './bagQueries.ts';
import { Camp } from './Camp.ts';
import { CardCmd } from './CardCmd.ts';
import type { Card } from './cardBase/Card.ts';

const NONE_CHOSEN_TEXT = 769;

/** A window in which one of the player's heroes is chosen, among those of a camp. */
export abstract class HeroChooser extends ManagerBase<wangzuo2UI> {
  protected chosen?: Card;
  private listed: readonly Card[] = [];

  constructor() {
    super(wangzuo2UI, { free: true, single: false });
  }

  /** Those of these that can be chosen, in their order. */
  protected abstract offer(cards: Card[]): Card[];

  protected abstract take(card: Card): void;

  override initManager(): void {
    this.listen([CardCmd.CARD_REFRESH, CardCmd.FORMAT_REFRESH, CardCmd.BAG_REFRESH], this.redraw);
  }

  override initPanel(): void {
    const { view } = this;
    view.listType.selectedIndex = 0;
    view.listType.selectHandler = () => {
      view.listCard.scrollTo(0);
      this.redraw();
    };
    view.listCard.selectHandler = (index) => {
      // An index without a hero, such as -1, keeps the earlier choice, so `draw` can select that
      // hero again once it is listed. The button still turns grey.
      this.chosen = this.listed[index] ?? this.chosen;
      view.btnConfirm.gray = !this.listed[index];
    };
    view.btnCancel.on('tap', this, this.closeMe);
    view.btnConfirm.on('tap', this, this.confirm);
  }

  override preOpen(): void {
    this.view.listCard.scrollTo(0);
  }

  override draw(): void {
    const { listCard, listType, labNoCardTip, btnConfirm } = this.view;
    this.listed = this.offer(getCardsByCamp2(Camp.allCampArr[listType.selectedIndex]!));
    // Gives -1 when nobody is chosen or the chosen hero is not listed, which leaves nothing
    // selected.
    const index = this.listed.indexOf(this.chosen!);
    listCard.array = this.listed;
    listCard.selectedIndex = index;
    listCard.visible = this.listed.length > 0;
    labNoCardTip.visible = !listCard.visible;
    btnConfirm.gray = index < 0;
  }

  private confirm(): void {
    // Reads the list and not `chosen`, who may be missing from the heroes now shown.
    const card = this.listed[this.view.listCard.selectedIndex];
    if (!card) {
      SendMsgTools.msgByID(NONE_CHOSEN_TEXT);
      return;
    }
    this.take(card);
    this.closeMe();
  }
}
