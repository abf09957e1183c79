import type { View } from '#engine';
import { SysRef } from '../../SysRef.ts';
import type { ViewClass } from '../../UIApe.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { PanelSettings } from '../PanelSettings.ts';
import { showFromTop } from '../tabsAndBars.ts';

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

  /** What it shows has changed: an open tip stays where it is, and says so. Gives false if it is closed. */
  renew(info: Info): boolean {
    if (!this.isOpenOrComing) return false;
    this._info = info;
    if (this.isOpen) this.renderInfo();
    return true;
  }

  /** It may show something else meanwhile. */
  override wayBack(): () => void {
    const { _info, _canOper } = this;
    const goBack = super.wayBack();
    return this.whileItHolds(() => {
      this._info = _info;
      this._canOper = _canOper;
      goBack();
    });
  }

  override preOpen(): void {
    coverChat(this, true);
  }

  override afterOpen(): void {
    showFromTop(this.view);
    this.renderInfo();
  }

  override closeMe(keep?: unknown): void {
    super.closeMe(keep);
    if (!this.isOpen) coverChat(this, false);
  }

  /** Shows `_info`. */
  abstract renderInfo(): void;
}

/** The open tips, and whether the chat's button was there before the first of them. */
const covering = new Set<object>();
let chatWasSeen = false;

/** The chat's button floats above everything, and would cover what tips say. It comes back when the last one closes. */
function coverChat(tip: object, covers: boolean): void {
  const button = SysRef.funEntranceManager.uiLoader?.view?.getChild('btnChat');
  if (!button || covers === covering.has(tip)) return;
  if (!covering.size) chatWasSeen = button.visible;
  if (covers) covering.add(tip);
  else covering.delete(tip);
  button.visible = chatWasSeen && !covering.size;
}
