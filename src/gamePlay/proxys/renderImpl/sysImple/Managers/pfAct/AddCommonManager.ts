/*
 * Offers a reward for adding the game to the host's favourites, with one button that first adds
 * and then claims. Whether it was added is asked of PfApi each time and not kept here.
 */
import { PfApi } from '#pf/PfApi';
import { swcyUI } from '#ui/swcyUI';
import { FavourPanel } from './FavourPanel.ts';
import { PfButton, PfRow } from './PfActCmd.ts';

/** The reward for putting the game among the host's favourites. */
export class AddCommonManager extends FavourPanel<swcyUI> {
  constructor() {
    super(swcyUI, PfRow.FAVOURITE, PfButton.ADD_COMMON);
  }

  /**
   * Needs a host that can do it, and ends with the claim.
   */
  protected override get isOffered(): boolean {
    return PfApi.getMe().canAddCommon && !this.isClaimed;
  }

  override initPanel(): void {
    const host = PfApi.getMe();
    const { listAllRwd, labItemName, btnOper } = this.view;
    listAllRwd.array = this.row.rwd;
    labItemName.text = this.row.rwd[0]?.baseInfo?.name ?? '';
    // Tests the same flag as the label in draw, so the button does what it says. The redraw
    // afterwards lets the label follow.
    btnOper.on('tap', this, () => (host.commonAdded ? this.claim() : host.addCommonUse(() => this.redraw())));
  }

  override draw(): void {
    this.view.btnOper.label = PfApi.getMe().commonAdded ? '领取' : '设为常用';
  }
}
