import type { Button } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { chongzhizhuUI } from '#ui/chongzhizhuUI';
import type { features } from '../../features.ts';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { NEW_DAY } from '../Upkeep.ts';
import { RechargeTab } from './RechargeCmd.ts';

interface Page {
  manager: keyof typeof features;
  box: keyof chongzhizhuUI;
  dot?: [image: (keyof chongzhizhuUI & `img${string}`) | 'materialstoredot', type: number];
  /** The function without which there is no such tab. */
  funcId?: number;
  /** It stays while the game is being reviewed. */
  reviewed?: boolean;
}

/** In the order of their tags. */
const PAGES: readonly Page[] = [
  {
    manager: 'limitShopManager',
    box: 'boxLimitShop',
    dot: ['imgLimShopTip', RDType.CHARGE_TAB_LIMITSHOP],
    funcId: FunID.LIMIT_SHOP,
    reviewed: true,
  },
  {
    manager: 'materialstoreManager',
    box: 'boxLimitShop',
    dot: ['materialstoredot', RDType.CHARGE_TAB_Materialstore],
    funcId: FunID.MATERIAL,
  },
  { manager: 'spMallManager', box: 'boxRecharge', dot: ['imgSPTip', RDType.CHARGE_TAB_SPMALL] },
  { manager: 'vipManager', box: 'boxVip', dot: ['imgVipTip', RDType.CHARGE_TAB_VIP], reviewed: true },
  { manager: 'fundMain', box: 'boxFund', dot: ['imgFundTip', RDType.CHARGE_TAB_FUND] },
  {
    manager: 'cusGrowthGiftMan',
    box: 'boxRecharge',
    dot: ['imgCusGowGiftTip', RDType.CHARGE_TAB_CUS_GOWGIFT],
    funcId: FunID.CUS_GROWTH_GIFT,
  },
  { manager: 'rechargeManager', box: 'boxRecharge', reviewed: true },
];

function isOffered({ funcId, reviewed = false }: Page): boolean {
  return LaunchConfig.isAudit ? reviewed : !funcId || SysRef.funcopenManager.sysAvailable(funcId);
}

/** The window of all that costs money. It holds only the tabs, and opens with whichever of its pages is opened. */
export class RechargeFrameManager extends ManagerBase<chongzhizhuUI> {
  constructor() {
    super(chongzhizhuUI, { free: true });
  }

  override initManager(): void {
    this.listen(Session.NEW_DAY, () => this._uiInited && this.offerTabs());
    for (const { dot } of PAGES) if (dot) RDBinder.lightAlso(dot[1], RDType.CHARGE);
  }

  /** Makes a manager one of its pages, from that one's `initManager`. The dot of its tab lights the city's button too. */
  addPage(tab: (typeof RechargeTab)[keyof typeof RechargeTab], page: ManagerBase): void {
    page.setMasterManager(this);
    TabNav.addCoInfo('tabRecharge', tab, page, PAGES[tab]!.box, () => page.mayOpen(), this);
  }

  /** Those of the open pages, or of the others, that sell an item. Packs have diamonds, too, but aren't bought for them. */
  private sellersOf(itemId: number, areOpen: boolean): ManagerBase[] {
    const { limitShopManager, materialstoreManager, spMallManager, vipManager, fundMain, cusGrowthGiftMan } = SysRef;
    const pages = PAGES.filter((page) => isOffered(page) === areOpen).map(({ manager }) => SysRef[manager]);
    return [
      SysRef.rechargeManager,
      limitShopManager,
      materialstoreManager,
      spMallManager,
      vipManager,
      fundMain,
      cusGrowthGiftMan,
    ].filter((page) => pages.includes(page) && page.sells(itemId));
  }

  /** The page that sells this item now. */
  sellerOf(itemId: number): ManagerBase | undefined {
    return this.sellersOf(itemId, true)[0];
  }

  /** Why none of them does, if so: one that would may still be closed. */
  whyMissing(itemId: number): string {
    if (this.sellerOf(itemId)) return '';
    const [later] = this.sellersOf(itemId, false);
    const { funcId = 0 } = PAGES.find(({ manager }) => SysRef[manager] === later) ?? {};
    return SysRef.funcopenManager.sysAvailable(funcId, false, true) || '目前没有出售';
  }

  override initPanel(): void {
    const { view } = this;
    view.tabRecharge.checkWithTag = true;
    PAGES.forEach(({ dot }, tag) => {
      view.tabRecharge.items[tag]!.tag = tag;
      if (dot) RDBinder.bindRD(view[dot[0]], dot[1]);
    });
  }

  override preOpen(): void {
    this.offerTabs();
  }

  override afterOpen(): void {
    const { tabRecharge } = this.view;
    if (tabRecharge.selectedIndex < 0) tabRecharge.selectedIndex = tabRecharge.items.findIndex((tab) => tab.visible);
  }

  override afterClose(): void {
    this.view.tabRecharge.selectedIndex = -1;
  }

  private offerTabs(): void {
    const { tabRecharge } = this.view;
    const tabs = tabRecharge.items as Button[];
    const offered = PAGES.map(isOffered);
    const isGone = (tag: number) => tabs[tag]?.visible && !offered[tag];
    if (isGone(RechargeTab.LIMIT_SHOP) || isGone(tabRecharge.selectedIndex)) this.closeWithAbove(NEW_DAY);
    tabs.forEach((tab, tag) => {
      tab.visible = offered[tag]!;
    });
    tabRecharge.changeLabels();
  }
}
