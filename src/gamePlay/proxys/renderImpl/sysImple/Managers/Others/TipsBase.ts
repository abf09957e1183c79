import type { View } from '#engine';
import { UIStage } from '#game/kyr/render/UIStage';
import { ManagerBase } from '../ManagerBase.ts';

/**
 * A small window that shows one thing: an item, a skill, a question. Opening it closes nobody; opened again it shows the
 * next thing in its place. Its layout puts its sections into a `VBox`, so those that are hidden leave no gap.
 *
 *     export class RuneTips extends TipsBase<fuwentipsUI, Item> {
 *       override renderInfo() { this.view.labName.text = this._info.baseInfo!.name; }
 *     }
 *     RuneTips.getMe().open(item);
 */
export abstract class TipsBase<Kind extends View, Info> extends ManagerBase<Kind> {
  /** The bottom bar enters itself: its chat button would cover what tips say. */
  static chatVisChange: (visible: boolean) => void = () => {};

  protected _info!: Info;
  /** Whether the tip offers to do something with what it shows. */
  protected _canOper = true;

  override initManager(): void {
    UIStage.getInstance().setFree(this);
  }

  open(info: Info, canOper = true): void {
    this._info = info;
    this._canOper = canOper;
    this.openMe();
  }

  /** Shows something else in an open tip. A closed one opens, but only tells. */
  openAgain(info: Info, canOper = true): void {
    this.open(info, canOper && this.isOpen);
  }

  override preOpen(): void {
    TipsBase.chatVisChange(false);
  }

  override afterOpen(): void {
    this.renderInfo();
    this.refreshCloseTip();
  }

  override afterClose(): void {
    TipsBase.chatVisChange(true);
  }

  /** Shows `_info`. */
  abstract renderInfo(): void;
}
