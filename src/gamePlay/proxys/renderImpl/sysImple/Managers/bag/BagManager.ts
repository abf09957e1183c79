/*
 * Runs the bag's window and the red dots that belong to it. Opening clears the tab, `afterOpen`
 * picks one, `changeTab` fits the layout to it, and `draw` fills the lists. What is shown is
 * gathered anew from the player's data at each draw, so a notice only has to ask for a redraw. The
 * dots go their own way through `checkTipUse`, which also works while the window has not been
 * built, and `BagDots` remembers what has been seen.
 */
import type { List } from '#engine';
import type { stQueryUsePieceRet, stResolvedItems } from '#game/kyr/netconnection/command';
import { ListPopComp } from '#game/kyr/render/sysTools/comp/script/ListPopComp';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { bagUI } from '#ui/bagUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { GemAllUpPanel } from '../gem/GemAllUpPanel.ts';
import { BatchComPanel } from '../item/BatchComPanel.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { RuneCmd } from '../rune/RuneCmd.ts';
import { FragmentTips } from '../tips/FragmentTips.ts';
import { BagCell } from './BagCell.ts';
import { BagCmd, ComposeCode } from './BagCmd.ts';
import { BagDots } from './BagDots.ts';
import { piecesNeeded, timesComposable } from './bagRules.ts';
import { BagTab, equipmentOf, fragmentsOf, GemFilter, gemsOf, propsOf, specialsOf } from './bagTabs.ts';

const Text = { COMPOSE_ALL: 1778, NOTHING_TO_COMPOSE: 1779 };

/** Between the rows; fragments have their bars there. */
const ROW_GAP = { usual: 18, fragments: 38 };
/** How much of the well the filter and the button below it take, with room for the list's arrow above them. */
const FOOT = 176;

const GEM_FILTERS = [
  ['imgGem9', 'selectBox9', GemFilter.ALL],
  ['imgGem0', 'selectBox0', GemFilter.WEAPON],
  ['imgGem1', 'selectBox1', GemFilter.CLOTHES],
  ['imgGem4', 'selectBox4', GemFilter.SKILL],
] as const;

/**
 * Empty as long as the player's data isn't there.
 */
const held = (): Item[] => [...(MyLogicData.data?.bag.items.values() ?? [])];
const heldGems = () => [...SysRef.gemManager.getGemBag(), ...SysRef.gemManager.awkGemBag];

/** The bag: what the player owns, tab by tab. What can be done with a thing, its tip offers. */
export class BagManager extends ManagerBase<bagUI> {
  private readonly dots = new BagDots();
  /** The tab. */
  declare protected errand?: number;
  /**
   * Outlives the closing of the window: the next opening shows the same filter.
   */
  private gemSlot: number = GemFilter.ALL;

  constructor() {
    super(bagUI, { layer: 'myMain' });
  }

  override initManager(): void {
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.refreshItems);
    this.listen(RuneCmd.BAG_REFRESH, this.redraw);
    // Wealth changes no entry of the lists, but it can decide whether an item is ready, so only
    // the dots are looked at again.
    this.listen(ItemCmd.UPDATE_WEALTH, () => RDBinder.recheck(this));
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.PLAYER_LEVEL_CHANGE, Session.NEW_DAY], this.wakeDots);
    this.listen(BagCmd.RET_FRAG_COMP, this.composed);
    this.listen(BagCmd.MSG_MELT_RESULT, this.melted);
    RDBinder.watch(this, RDType.BAG, this.checkTipUse);
  }

  openBag(tab: number): void {
    this.comeFor(tab);
  }

  /** Something has changed that the bag shows. For features that keep things of their own, too. */
  refreshItems(): void {
    this.redraw();
    RDBinder.recheck(this);
  }

  /**
   * While the bag is closed the slot is only kept, and the next draw uses it.
   */
  set gemType(slot: number) {
    this.gemSlot = slot;
    if (this.isOpen) this.showAnew();
  }

  // ---- what it hears ----

  private composed({ thecode, heros, iscard }: stQueryUsePieceRet): void {
    SendMsgTools.msgByOper(BagCmd.RET_FRAG_COMP, thecode);
    if (thecode === ComposeCode.HEROES_FULL) SysRef.cardBackMan.tipsOpenMe();
    // After a failure the panels stay open, so the player can try again from there.
    if (thecode !== ComposeCode.DONE) return;
    FragmentTips.getMe().closeIfAskedHere();
    BatchComPanel.getMe().closeIfAskedHere();
    const cardOf = (id: number) => BaseStarTpl.get(id)!.actID;
    // For cards the answer names rows of `BaseStarTpl`, while the panel is given the `actID` of
    // each. The lots are copied, so the message itself stays as it came.
    ItemGetPanel.getMe().showPanel(iscard ? heros.map((lot) => ({ ...lot, itemid: cardOf(lot.itemid) })) : heros);
  }

  private melted({ items }: stResolvedItems): void {
    for (const id of items) {
      // The item is taken out of the bag first and then sent along with the notice, since
      // listeners could no longer find it there by its id. Ids that the bag doesn't know are
      // passed over.
      const item = MyLogicData.data?.bag.delRef(id);
      if (item) this.sendCall(UINotice.PROPS_DELETE_BACK, { dwBaseId: item.dwBaseId, item });
    }
  }

  // ---- the dots ----

  private wakeDots(): void {
    this.dots.wake();
    RDBinder.recheck(this);
  }

  private checkTipUse(): boolean {
    // The dots are checked before the window is first built, too. There is no selected tab then,
    // so `look` silences none on that account.
    const view = this._uiInited ? this.view : undefined;
    const lit = this.dots.look(held().filter(BagCell.needTip), view?.tabBagType.selectedIndex);
    if (view) {
      view.listItems.eachCell((cell) => cell.checkNeedTip());
      // The buttons must stand in the order of the `BagTab` numbers, as their index is looked up
      // among the lit tabs.
      for (const [tab, button] of view.tabBagType.items.entries()) button.getChild('tip')!.visible = lit.has(tab);
    }
    return lit.size > 0;
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.tabBagType.on('change', this, this.changeTab);
    view.listCamp.selectHandler = () => this.showAnew();
    view.btnFragmentCom.on('tap', this, this.askToComposeAll);
    GemAllUpPanel.getMe().bindWay(view.btnGemCom);
    view.btnGemCom.on('tap', this, () => GemAllUpPanel.getMe().openMe());
    for (const [button, , slot] of GEM_FILTERS) {
      view[button].on('tap', this, () => {
        this.gemType = slot;
      });
    }
  }

  /** Nothing is drawn until `afterOpen` has chosen the tab. */
  override preOpen(): void {
    this.view.tabBagType.selectedIndex = -1;
  }

  override afterOpen(): void {
    const { tabBagType } = this.view;
    // Without an errand the bag opens at the props.
    const { errand = BagTab.PROP } = this;
    // If the tab is already the wanted one, setting it would change nothing, so the drawing is
    // started by hand.
    if (tabBagType.selectedIndex === errand) this.changeTab();
    else tabBagType.selectedIndex = errand;
  }

  private get tab(): number {
    return this.view.tabBagType.selectedIndex;
  }

  private changeTab(): void {
    const { view, tab } = this;
    if (tab < 0) return;
    const isFragments = tab === BagTab.FRAGMENT;
    view.boxGem.visible = view.boxGemType.visible = tab === BagTab.GEM;
    view.boxBag.visible = tab !== BagTab.GEM;
    view.imgGreen.visible = isFragments;
    view.imgCount.visible = tab === BagTab.PROP || tab === BagTab.EQUIP;
    view.boxBag.bottom = isFragments ? FOOT : 0;
    view.listItems.spaceY = isFragments ? ROW_GAP.fragments : ROW_GAP.usual;
    const allCamps = Camp.allCampArr.indexOf(Camp.ALL);
    // Each way leads to one `showAnew`: directly if all camps are chosen already, or else through
    // the `selectHandler` of the list. A camp chosen earlier therefore doesn't carry over to
    // another tab.
    if (view.listCamp.selectedIndex === allCamps) this.showAnew();
    else view.listCamp.selectedIndex = allCamps;
    // This has to come before the recheck. `look` drops a visited tab from the lit ones if its
    // items are known; unvisited, the selected tab would go among the quiet ones, and later news
    // would not light it until `wake`.
    this.dots.visit(tab);
    RDBinder.recheck(this);
  }

  /** Other things are shown now: from the top, one after the other. */
  private showAnew(): void {
    const list: List = this.tab === BagTab.GEM ? this.view.listGem : this.view.listItems;
    // The list needs its new entries before it is scrolled and its cells pop up.
    this.draw();
    list.scrollTo(0);
    list.getScript(ListPopComp)!.exe();
  }

  override draw(): void {
    const { view } = this;
    // A notice can ask for a redraw before a tab has been chosen.
    if (this.tab < 0) return;
    const isGems = this.tab === BagTab.GEM;
    // The list that isn't in use is emptied, so the sum of both lengths tells below whether the
    // tab has anything to show.
    const items = isGems ? [] : this.itemsOfTab();
    const gems = isGems ? gemsOf(heldGems(), this.gemSlot) : [];
    view.listItems.array = items;
    view.listGem.array = gems;
    // Counts the entries, not the pieces heaped up in them.
    view.labCount.text = items.length;
    view.btnFragmentCom.gray = this.tab === BagTab.FRAGMENT && !items.some(timesComposable);
    view.imgNull.visible = items.length + gems.length === 0;
    for (const [, mark, slot] of GEM_FILTERS) view[mark].visible = slot === this.gemSlot;
  }

  private itemsOfTab(): Item[] {
    switch (this.tab) {
      case BagTab.EQUIP:
        return equipmentOf(held());
      case BagTab.FRAGMENT:
        return fragmentsOf(held(), Camp.allCampArr[this.view.listCamp.selectedIndex] ?? Camp.ALL);
      case BagTab.SPECIAL:
        return specialsOf(held());
      default:
        return propsOf(held());
    }
  }

  // ---- what it sends ----

  private askToComposeAll(): void {
    // Asks the same question that grays the button, but of the bag as it is at the tap.
    if (!this.itemsOfTab().some(timesComposable)) SendMsgTools.msgByID(Text.NOTHING_TO_COMPOSE);
    else MessageBox.showMsg(StrTools.toStr(Text.COMPOSE_ALL), () => this.composeAll());
  }

  /** All that are shown: the choice of a camp counts. */
  private composeAll(): void {
    // Gathered again after the player has agreed, as the bag may have changed while the question
    // stood open. `val` counts pieces, not results: a fragment that needs 10 and can be composed
    // twice sends 20, and what is left over stays in the bag.
    const itemonlyids = this.itemsOfTab()
      .map((fragment) => ({ key: fragment.i64Id!, val: timesComposable(fragment) * piecesNeeded(fragment) }))
      .filter(({ val }) => val > 0);
    // Nothing is sent if no fragment is left that can be composed.
    if (itemonlyids.length) this.request(BagCmd.REQ_FRAG_COM, { itemonlyids }, BagCmd.RET_FRAG_COMP);
  }
}
