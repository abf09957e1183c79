/*
 * Splits the collectibles between two lists, those whole or ready to unlock and those still
 * lacking fragments, and sums what the whole ones give. Each draw reads collectionManager and the
 * bag anew, so the listeners only recheck the red dots and redraw. The tab narrows both lists by
 * quality but not the sums.
 */
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { PfApi } from '#pf/PfApi';
import { bowuguanUI } from '#ui/bowuguanUI';
import { SysRef } from '../../../SysRef.ts';
import { SpecialAttrPanel } from '../../attr/SpecialAttrPanel.ts';
import { sumAttrs } from '../../card/strength/strength.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { ShopID } from '../../shop/ShopCmd.ts';
import { HuntPage } from '../../turnTable/HuntPage.ts';
import { CotFragBag } from '../CotFragBag.ts';
import { type Collectible, canRaise, currentRow, heroAttrs, unlockedOf } from '../collectionRules.ts';
import { heldInBag, isMuseumOpen, MUSEUM_PANEL, MuseumDot } from '../museumPanels.ts';

const HELP = 1499;
/** The qualities that the tabs keep; the first keeps all. */
const TAB_QUALITIES = [undefined, 5, 4, 3, 2, 1];
/**
 * Zeroes for the attribute types that the page lists, so that one to which nothing adds is still
 * shown, as 0.
 */
const NO_ATTRS = [5, 6, 7, 8].map((type) => ({ type, value: 0 }));

/**
 * Leaves out whole collectibles that could gain a further star; checkRD counts those as well.
 */
const canUnlock = (one: Collectible) => !one.lv && canRaise(one, heldInBag);

/** The shelves: what has been found, and what is still in fragments. */
export class MuseumManager extends ManagerBase<bowuguanUI> {
  constructor() {
    super(bowuguanUI, MUSEUM_PANEL);
  }

  override initManager(): void {
    SysRef.collectionManager.addPage(this, 0, 'boxMuseum');
    this.listen(['museumChanged', ItemCmd.UPDATE_BAG_ITEM, UINotice.PLAYER_LEVEL_CHANGE], () => {
      RDBinder.recheck(this);
      this.redraw();
    });
    RDBinder.watch(this, MuseumDot.MUSEUM_TAB, this.checkRD);
  }

  private get all(): Collectible[] {
    return SysRef.collectionManager.collectibles;
  }

  private checkRD(): boolean {
    return isMuseumOpen() && this.all.some((one) => canRaise(one, heldInBag));
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTipSummon, MuseumDot.HUNT_BUTTON);
    view.tabBelong.on('change', this, () => {
      // Another quality gives lists of another length, so the old scroll position means nothing
      // there.
      view.panelShelves.vertical.value = 0;
      this.redraw();
    });
    view.btnTips.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(ShopID.COLLECTION));
    view.btnFragmentBag.on('tap', this, () => CotFragBag.getMe().openMe());
    view.btnAttr.on('tap', this, this.showAttrs);
    view.btnTurn.on('tap', this, () => SysRef.turnTableManager.openByIndex(HuntPage.RUINS.tab));
    if (PfApi.getMe().wxApp) {
      // the host has its own menu in that corner, so the button goes beside the tabs
      view.btnTips.top = view.tabBelong.top;
      // A greater distance from the right edge makes room for the button.
      view.tabBelong.right! += view.btnTips.width;
    }
  }

  override preOpen(): void {
    this.view.tabBelong.selectedIndex = 0;
  }

  override draw(): void {
    const { view, all } = this;
    const museum = SysRef.collectionManager;
    const qualityOf = (one: Collectible) => currentRow(one)!.quality;
    const quality = TAB_QUALITIES[view.tabBelong.selectedIndex];
    // Those ready to unlock come first, then the higher quality. The filter has already made a new
    // array, so sorting in place leaves the manager's own order alone.
    const shown = all
      .filter((one) => quality === undefined || qualityOf(one) === quality)
      .sort((a, b) => Number(canUnlock(b)) - Number(canUnlock(a)) || qualityOf(b) - qualityOf(a));
    // This condition and the next are exact opposites, so each shown collectible lands in just one
    // of the lists.
    view.list1.array = shown.filter((one) => one.lv || canUnlock(one));
    view.list2.array = shown.filter((one) => !one.lv && !canUnlock(one));
    view.boxFound.visible = view.list1.array.length > 0;
    view.boxMissing.visible = view.list2.array.length > 0;
    view.labNum.text = `收集数量：${museum.collectNum}/${museum.cotMaxNum}`;

    // Only the types in NO_ATTRS are picked from the sums; showAttrs passes on the others too.
    const sums = AttrType.arr2Dic(sumAttrs(unlockedOf(all).map(heroAttrs)));
    view.listAttrs.array = NO_ATTRS.map(({ type }) => ({ type, value: sums[type] ?? 0 }));
  }

  private showAttrs(): void {
    const whole = unlockedOf(this.all);
    // The negated id stands in for a type, which keeps these entries apart from the types 5 to 8.
    // They are appended after the summing, so their values are never added together.
    const named = whole.flatMap(({ id, row }) => (row.specialAttr ? { type: -id, value: row.specialAttr } : []));
    SpecialAttrPanel.getMe().open({ attr: [...sumAttrs([NO_ATTRS, ...whole.map(heroAttrs)]), ...named] });
  }
}
