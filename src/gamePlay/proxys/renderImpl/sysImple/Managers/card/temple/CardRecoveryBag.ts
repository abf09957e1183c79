/*
 * Lists the bag's heroes that fit one kind of rollback and lets the player mark a single one.
 * `open` stores the kind and the starting hero before the window opens, because `draw` filters by
 * that kind. The result isn't returned: `afterClose` passes it to `cardRecoveryManager` if it
 * differs from the start.
 */
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { yingxiongshendianzi4UI } from '#ui/yingxiongshendianzi4UI';
import { SysRef } from '../../../SysRef.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { bagCards } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { HOLD_CHANGES } from '../cardBase/holds.ts';
import { ERollBackType } from './TempleCmd.ts';
import { rollbackKindOf } from './templeRules.ts';

/**
 * `Math.sign` puts all positive hold values on a par, so free heroes (0) come first and the held
 * ones are sorted by camp, not by the value of their hold.
 */
const inOrder = (a: Card, b: Card) =>
  Math.sign(a.disOper()) - Math.sign(b.disOper()) ||
  a.Camp - b.Camp ||
  a.Star - b.Star ||
  a.Level - b.Level ||
  a.CardID - b.CardID;

/** Where the hero for a rollback is chosen. However it closes, its choice holds. */
export class CardRecoveryBag extends ManagerBase<yingxiongshendianzi4UI> {
  chosen?: Card;
  private shown?: Card;
  private kind = 0;

  constructor() {
    super(yingxiongshendianzi4UI, { free: true, single: false });
  }

  override initManager(): void {
    this.listen(HOLD_CHANGES, this.redraw);
  }

  /** Begins with the hero that the temple shows, who stays there if no other is chosen. */
  open(kind: number = ERollBackType.ERBT_NORMAL, shown?: Card): void {
    this.kind = kind;
    this.chosen = this.shown = shown;
    this.openMe();
  }

  toggle(card: Card): void {
    // Tapping the marked hero again leaves none chosen, and closing then passes on undefined.
    this.chosen = this.chosen === card ? undefined : card;
    this.redraw();
  }

  override initPanel(): void {
    this.view.btnSure.on('tap', this, this.closeMe);
    UITools.bindListScrollTip(this.view.listCard, this.view.imgBottom);
  }

  override draw(): void {
    const { view } = this;
    const cards = bagCards().filter(({ Star }) => rollbackKindOf(Star, (id) => this.getGpV(id)) === this.kind);
    // `filter` has made a new array, so sorting in place leaves the one from `bagCards` alone.
    view.listCard.array = cards.sort(inOrder);
    view.boxEmptyTip.visible = cards.length === 0;
    view.labCnt.text = `${this.chosen ? 1 : 0}/1`;
  }

  override afterOpen(): void {
    this.view.listCard.scrollTo(0);
  }

  override afterClose(): void {
    if (this.chosen !== this.shown) SysRef.cardRecoveryManager.refreshShowRecoveryCard(this.chosen);
    this.chosen = this.shown = undefined;
  }
}
