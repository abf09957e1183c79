/*
 * Offers a reward for a desktop shortcut, with one button that first creates it and then claims.
 * The row and the claim come from FavourPanel, the state of the shortcut from PfApi.
 */
import { EventBridge } from '#game/kyr/render/sysTools/EventBridge';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { PfApi } from '#pf/PfApi';
import { tjzmUI } from '#ui/tjzmUI';
import { FavourPanel } from './FavourPanel.ts';
import { PfButton, PfRow } from './PfActCmd.ts';

const Text = { CLAIM: 457, ADD: 2123 };

/** The reward for a shortcut on the desktop. */
export class AddDeskManager extends FavourPanel<tjzmUI> {
  constructor() {
    super(tjzmUI, PfRow.DESKTOP, PfButton.ADD_DESK);
  }

  protected override get isOffered(): boolean {
    return PfApi.getMe().canAddDesk && !this.isClaimed;
  }

  override initPanel(): void {
    const host = PfApi.getMe();
    this.view.listRwd.array = this.row.rwd;
    // The state is read at the tap, so the same button claims as soon as the shortcut is there.
    this.view.btnOper.on('tap', this, () => (host.deskAdded ? this.claim() : host.add2Desktop()));
    // add2Desktop is given no callback, so the label catches up through this event.
    EventBridge.getMe().on('sceneChange', this, this.redraw);
  }

  override draw(): void {
    this.view.btnOper.label = StrTools.toStr(PfApi.getMe().deskAdded ? Text.CLAIM : Text.ADD);
  }
}
