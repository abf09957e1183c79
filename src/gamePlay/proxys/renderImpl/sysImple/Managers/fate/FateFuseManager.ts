/*
 * Runs the page on which two fates are fused into one. The selected row of `listBag` gives the
 * recipe, and `placed` holds the ids put in for it. The picker's answer, a new selection and
 * messages about the bag end in a redraw, and `draw` works everything out again from those two: it
 * drops ids that have left the bag, previews the result and shows the cost. `fuse` sends what is
 * in `placed`, so it relies on `draw` having pruned it. Closing clears both, and nothing carries
 * over to the next visit.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yunshirongheUI } from '#ui/yunshirongheUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellShortage } from '../shop/money.ts';
import { FateCmd, FateFuseCmd, FateParam } from './FateCmd.ts';
import { entriesOf, FateText, getItemTpl, previewOf } from './FateEntry.ts';
import { FateFuseBagPanel } from './FateFuseBagPanel.ts';
import { FateDot, FatePage, FateTab, fusionIsOpen, hasVipOf } from './FatePage.ts';
import { type Fate, isFusable, levelAt, recipes, recipeWith } from './fateRules.ts';
import type { FateFuseTpl } from './tpl/FateFuseTpl.ts';

const SOURCES = [1, 2] as const;
const HELP = 1938;

/** Fusion: two starred fates become one with both their attributes. */
export class FateFuseManager extends FatePage<yunshirongheUI> {
  /** The `onlyId` in each slot that is filled, in the order in which they were. */
  private readonly placed = new Map<number, number>();

  constructor() {
    super(yunshirongheUI, FateTab.FUSE);
  }

  override initManager(): void {
    this.listen(FateFuseCmd.RET_FATE_FUSE, ({ code }) => SendMsgTools.msgByOper(FateFuseCmd.RET_FATE_FUSE, code));
    // These may change the answer of `canFuse` or `fusionIsOpen`: the fates, the items that fusion
    // costs, and what opens the function.
    this.listen(
      [FateCmd.MSG_BAG_INFO, ItemCmd.UPDATE_BAG_ITEM, UINotice.FUNC_CONDITION_INITED, UINotice.VIP_LEV_CHANGE],
      this.checkTip,
    );
    // The dot needs both an open function and a recipe that can be made now. It tests one recipe
    // for each result, while `draw` marks every row by its own recipe.
    RDBinder.watch(this, FateDot.FUSE, () => fusionIsOpen() && firstRecipes().some((recipe) => this.canFuse(recipe)));
  }

  checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  /** What is worn doesn't count. */
  private canFuse({ fateID_1, fateID_2, fuseStuff: [item = 0, count = 0] }: FateFuseTpl): boolean {
    // The cost is tested first, so the bag isn't searched when the item is short. A recipe without
    // `fuseStuff` falls back to a count of 0.
    if (CoinType.getItemNum(item) < count) return false;
    const leastStar = this.getGpV(FateParam.FUSE_STAR);
    const ripe = [...SysRef.fateManager.Bag.values()].filter((fate) => isFusable(fate, leastStar));
    const first = ripe.find(({ baseId }) => baseId === fateID_1);
    // The second fate must be another copy than the first. If `fateID_1` and `fateID_2` are the
    // same kind, a single ripe copy isn't enough and two are needed.
    return first !== undefined && ripe.some((fate) => fate !== first && fate.baseId === fateID_2);
  }

  // ---- the slots ----

  isPlaced({ onlyId }: Fate): boolean {
    return [...this.placed.values()].includes(onlyId);
  }

  /** What the picker hands back, which may be nothing. */
  refreshSource(slot: number, onlyId?: number): void {
    // Without an id the slot keeps what it had, so confirming an empty choice doesn't clear it.
    if (onlyId) this.placed.set(slot, onlyId);
    this.redraw();
  }

  /**
   * What is placed was picked for the kinds of one recipe, so it must go when another is selected.
   */
  private emptySlots(): void {
    this.placed.clear();
    this.redraw();
  }

  private get recipe(): FateFuseTpl {
    // The index is -1 after closing, and also when `turnToSource` finds nothing. The first recipe
    // stands in for it then.
    return recipes()[Math.max(0, this.view.listBag.selectedIndex)]!;
  }

  // ---- the page ----

  override beforeOpen(): boolean {
    // Enough VIP settles it, and `panelCanOpen` isn't asked in that case.
    return hasVipOf(FateParam.FUSE_VIP) || SysRef.funcopenManager.panelCanOpen(FunID.FATEFUSE);
  }

  /** Why nobody can make this here yet, if it is one of the things that are. */
  whyClosed(itemId: number): string {
    // An empty string means that there is nothing to tell: either no recipe makes the item, or
    // fusion is open.
    const isMade = recipes().some(({ fuseID }) => fuseID === itemId);
    return isMade && !fusionIsOpen() ? SysRef.funcopenManager.sysAvailable(FunID.FATEFUSE, false, true) : '';
  }

  override turnToSource(itemId: number): void {
    // An item that no recipe makes gives -1, which `draw` turns into the first row.
    this.view.listBag.selectedIndex = recipes().findIndex(({ fuseID }) => fuseID === itemId);
  }

  /**
   * Here the fate is an ingredient, whereas `turnToSource` looks for the result. Without a recipe
   * the selection stays as it is.
   */
  override turnToUse(fateId: number): void {
    const recipe = recipeWith(fateId);
    if (recipe) this.view.listBag.selectedIndex = recipes().indexOf(recipe);
  }

  override initPanel(): void {
    const { view } = this;
    view.listBag.selectHandler = () => this.emptySlots();
    for (const index of SOURCES) {
      // The recipe is read at the tap, not when the handler is set, so the picker gets the kind
      // that the row selected by then asks for.
      view[`btnAdd${index}`].on('tap', this, () =>
        FateFuseBagPanel.getMe().openPanel({ data: this.recipe[`fateID_${index}`], index }),
      );
    }
    view.btnFuse.on('tap', this, this.fuse);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
  }

  override draw(): void {
    const { view } = this;
    view.listBag.array = recipes().map((fuse) => ({ ...previewOf(fuse.fuseID), hot: this.canFuse(fuse) }));
    // This has to follow the filling of the list and precede the reading of the recipe, so that
    // the row marked in the list and the recipe drawn are the same.
    if (view.listBag.selectedIndex < 0) view.listBag.selectedIndex = 0;
    const { recipe } = this;
    // Empty slots drop out here, so the length is 2 only when both are filled.
    const sources = SOURCES.flatMap((index) => this.drawSource(index) ?? []);
    const isFull = sources.length === SOURCES.length;
    // The result's level comes from the experience of both together: with 300 and 200, `levelAt`
    // is asked for the level at 500. With a slot empty there is no level, and `previewOf` falls
    // back to level 1.
    const summedExp = sources.reduce((sum, { expVal }) => sum + expVal, 0);
    const level = isFull ? levelAt(recipe.fuseID, summedExp) : undefined;
    // its score and its tip are to be held against those of the two that would go
    view.boxTarget.dataSource = previewOf(recipe.fuseID, level);
    view.labTargetLev.text = isFull ? `${level}${StrTools.toStr(FateText.LEVEL)}` : '';

    const [item = 0, count = 0] = recipe.fuseStuff;
    const held = CoinType.getItemNum(item);
    view.imgDivCost.getScript(CoinIcon)!.itemID = item;
    view.labDivCost.text = StrTools.heldOf(held, count);
    view.labDivCost.color = held >= count ? '#f4f4f4' : '#d93c3c';
    // Only missing fates turn the button gray. A shortage of the item shows in the color of the
    // cost and is dealt with at the tap.
    view.btnFuse.gray = !isFull;
  }

  /** Gives what is in the slot. */
  private drawSource(index: 1 | 2): Fate | undefined {
    const { view } = this;
    const fate = SysRef.fateManager.Bag.get(this.placed.get(index) ?? 0);
    // A fate may have left the bag since it was picked, for instance by being fused. Forgetting
    // its id here keeps `fuse` from sending it and frees the slot for another.
    if (!fate) this.placed.delete(index);
    view[`boxSource${index}`].dataSource = entriesOf(fate ? [fate] : [])[0] ?? null;
    view[`btnAdd${index}`].visible = !fate;
    view[`labName${index}`].text = getItemTpl(this.recipe[`fateID_${index}`]).name;
    return fate;
  }

  override afterClose(): void {
    this.view.listBag.selectedIndex = -1;
    this.placed.clear();
  }

  private fuse(): void {
    // The map yields its values whichever slots they belong to, so no second id means that fewer
    // than two slots are filled.
    const [onlyid1, onlyid2] = this.placed.values();
    const [type = 0, value = 0] = this.recipe.fuseStuff;
    if (!onlyid2) SendMsgTools.message('融合材料不足');
    else if (!tellShortage([{ type, value }])) this.request(FateFuseCmd.REQ_FATE_FUSE, { onlyid1, onlyid2 });
  }
}

/** The first for each fate that can be made. */
const firstRecipes = () =>
  recipes().filter((recipe, _, all) => all.find(({ fuseID }) => fuseID === recipe.fuseID) === recipe);
