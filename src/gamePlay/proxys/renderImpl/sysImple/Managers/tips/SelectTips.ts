/*
 * Shows what a box has to choose from and, when opened from the bag, leads to the choice itself or
 * to the ways of getting more. `renderInfo` fills the list and the buttons, while `draw` renews
 * only the box. Choosing happens in `SelectBoxTip`, which opens without closing this tip; the
 * successful answer to its request then closes both.
 */
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { daojutips15UI } from '#ui/daojutips15UI';
import { SysRef } from '../../SysRef.ts';
import { BagCmd, ChooseCode } from '../bag/BagCmd.ts';
import { hasUse, hasWays } from '../bag/bagRules.ts';
import { choicesOf } from './choices.ts';
import { GetWayTip } from './GetWayTip.ts';
import { HeldItemTip } from './HeldItemTip.ts';
import { SelectBoxTip } from './SelectBoxTip.ts';

/** The tip of a box from which one thing may be chosen. In the bag it leads on to the choice. */
export class SelectTips extends HeldItemTip<daojutips15UI> {
  constructor() {
    super(daojutips15UI);
  }

  override initManager(): void {
    super.initManager();
    this.closeOnResult(BagCmd.REQ_CHOOSE, ChooseCode.DONE);
  }

  override initPanel(): void {
    const { listItems, imgArrow, btnDone, btnGetWay } = this.view;
    UITools.bindListScrollTip(listItems, imgArrow);
    btnDone.on('tap', this, () => SelectBoxTip.getMe().open(this._info));
    btnGetWay.on('tap', this, this.showWays);
  }

  override renderInfo(): void {
    const { view, _info: box } = this;
    // The right to operate isn't enough: the bag must be open as well, so elsewhere the same box
    // shows only its contents.
    const inBag = this._canOper && SysRef.bagManager.isOpen;
    view.listItems.array = choicesOf(box);
    view.listItems.scrollTo(0);
    view.btnGetWay.visible = inBag && hasWays(box);
    view.btnDone.visible = inBag && hasUse(box);
    view.boxBtn.visible = view.btnGetWay.visible || view.btnDone.visible;
  }

  /**
   * Leaves the list alone when the amount changes, so it stays where the player has scrolled it.
   */
  override draw(): void {
    this.view.boxItem.dataSource = this._info;
  }

  private showWays(): void {
    // The id is read after the closing, so `_info` has to survive it.
    this.closeMe();
    GetWayTip.getMe().openID(this._info.dwBaseId);
  }
}
