/*
 * Frames the pages of the observatory and holds what they share: the tab bar, the red dots on it,
 * and the buttons for the library and the shop. The tabs put themselves in through
 * `FatePage.setUp`. Opening and closing call `hideByCmder` as a pair, with true and then false.
 */
import { yunshizhuUI } from '#ui/yunshizhuUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { FateLibraryManager } from './FateLibraryManager.ts';
import { FateDot, fusionIsOpen } from './FatePage.ts';

const TAB_WIDTH = 107;

/** The observatory: a frame for divination, fusion and the bag of fates. */
export class FateMainManager extends ManagerBase<yunshizhuUI> {
  constructor() {
    super(yunshizhuUI, { atlas: 'zhanbu.json', funcId: FunID.FATE });
  }

  override initManager(): void {
    // Either dot of a tab also lights the one of the whole function.
    for (const dot of Object.values(FateDot)) RDBinder.lightAlso(dot, RDType.FATE);
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTipDivine, FateDot.DIVINE);
    RDBinder.bindRD(view.imgTipFuse, FateDot.FUSE);
    view.btnLibrary.on('tap', this, () => FateLibraryManager.getMe().openMe());
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.FATE));
  }

  override draw(): void {
    const { tabFate, btnFateFuse } = this.view;
    // This must come before the count below, which goes by the tabs that are visible.
    btnFateFuse.visible = fusionIsOpen();
    const count = tabFate.items.filter(({ visible }) => visible).length;
    // There is one gap fewer than there are tabs: three tabs with a gap of 10 make 3 * 117 - 10 =
    // 341.
    tabFate.width = count * (TAB_WIDTH + tabFate.gap) - tabFate.gap;
    tabFate.refreshLabel();
  }

  override afterOpen(): void {
    SysRef.funEntranceManager.hideByCmder(this, true);
  }

  override afterClose(): void {
    SysRef.funEntranceManager.hideByCmder(this, false);
  }
}
