import type { View } from '#engine';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { PanelSettings } from '../PanelSettings.ts';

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
  protected _info!: Info;
  /** Whether the tip offers to do something with what it shows. */
  protected _canOper = true;

  constructor(uiClass: ViewClass<Kind>, settings?: PanelSettings) {
    super(uiClass, { free: true, ...settings });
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
    showChat(false);
  }

  override afterOpen(): void {
    this.renderInfo();
    this.refreshCloseTip();
  }

  override closeMe(keep?: unknown): void {
    if (this.isOpen) showChat(true);
    super.closeMe(keep);
  }

  /** Shows `_info`. */
  abstract renderInfo(): void;
}

/** The chat's button floats above everything, and would cover what tips say. */
function showChat(visible: boolean): void {
  const button = SysRef.funEntranceManager?.uiLoader?.view?.getChild('btnChat');
  if (button) button.visible = visible;
}
