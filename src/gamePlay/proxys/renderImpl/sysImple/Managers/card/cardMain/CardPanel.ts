/*
 * Draws the level page for the hero that the frame holds and sends its upgrade requests.
 * `drawStep` combines the hero's next step, the player's holdings and the crystal check into
 * prices, buttons and tips, and the tap handlers ask for step and crystal anew. Changes to the bag
 * or to wealth redraw the page, since they alter what is affordable. `getTipUp` can also be asked
 * about heroes other than the one shown.
 */
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongxinxiUI } from '#ui/yingxiongxinxiUI';
import { isMeant } from '../../../isMeant.ts';
import { SysRef } from '../../../SysRef.ts';
import { heldOf } from '../../item/holdings.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { GetWayTip } from '../../tips/GetWayTip.ts';
import { SkillTips } from '../../tips/SkillTips.ts';
import { CardAttrPanel } from '../CardAttrPanel.ts';
import { CardCmd, UpgradeCode } from '../CardCmd.ts';
import { CardupTip } from '../CardupTip.ts';
import type { Card } from '../cardBase/Card.ts';
import { isInCrystal } from '../cardBase/holds.ts';
import { CardUpStar } from '../star/CardUpStar.ts';
import { CardAwakenPanel } from './CardAwakenPanel.ts';
import { HeroPage, HeroTab } from './HeroPage.ts';
import { drawHeroSheet, drawLevelCap } from './heroSheet.ts';
import {
  affords,
  canAdvance,
  type LevelPlan,
  nextGradeOf,
  nextLevelOf,
  planLevels,
  priceOfGrade,
  shownCapOf,
  stepOf,
} from './levelRules.ts';
import { asItem } from './purse.ts';
import { slots } from './slots.ts';

const Text = { LEVELS: 11, LEVEL: 12, ADVANCE: 380, TO_CRYSTAL: 1367 } as const;

/** The first page of a hero: its level and grade, its attributes and skills. */
export class CardPanel extends HeroPage<yingxiongxinxiUI> {
  constructor() {
    super(yingxiongxinxiUI, HeroTab.LEVEL, { single: false });
  }

  override initManager(): void {
    this.listen([ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH], this.redraw);
    this.onResult(CardCmd.RET_UPGRADE, [UpgradeCode.TOO_POOR, UpgradeCode.ITEMS_SHORT], this.showWayOn);
    CardUpStar.getMe();
  }

  // ---- what others ask ----

  get currID(): Id {
    // Without a hero the id is -1, and the cap below is 0, so callers needn't check for one.
    return this.card?.OnlyID ?? -1;
  }

  /** The cap that it shows. */
  get maxLev(): number {
    return this.card ? shownCapOf(this.card.hero) : 0;
  }

  /**
   * Without an argument it plans for the hero in the frame. Undefined means that there is no hero
   * or no plan for it.
   */
  checkUpLev(card = this.card): LevelPlan | undefined {
    return card && planLevels(card.hero, heldOf);
  }

  /** Whether this page has something to do for a hero. */
  getTipUp(card: Card): boolean {
    // The array evaluates its three entries before `includes` looks, so the fashion check runs
    // even when a level can already be had; a chain of || would skip it. A slot without `hasTip`
    // counts as having none.
    const found = [
      this.checkUpLev(card) !== undefined || canAdvance(card.hero, heldOf),
      Object.values(slots()).some((slot) => slot?.hasTip?.(card)),
      SysRef.fashionManager.checkTip(card),
    ].includes(true);
    // Asking about another hero than the one in the frame must leave the dot alone. A hero in the
    // crystal turns the dot off, yet the returned value stays as found.
    if (!this.card || card === this.card) RDBinder.sendTip(this, RDType.TAB_CARD_LEV, found && !isInCrystal(card));
    return found;
  }

  /** Something has changed the hero's attributes. */
  renderAttr(): void {
    SysRef.cardMain.refresh();
  }

  /**
   * Frame and page switch together: with the picture on, this page's `boxInfo` is hidden.
   */
  set modelChange(picture: boolean) {
    SysRef.cardMain.modelChange = picture;
    this.view.boxInfo.visible = !picture;
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.btnQuaUp.label = StrTools.toStr(Text.ADVANCE);
    view.btnLevUp.on('tap', this, this.levelUp);
    view.btnQuaUp.on('tap', this, this.advance);
    view.btnAttr.on('tap', this, this.openAttrPanel);
    view.boxPunch.on('tap', this, () => SkillTips.getMe().open(CardAwakenPanel.getMe().skillOf(this.card!)!));
    // Each key of `slots()` must also name a child of the layout, or this throws. A key may lack a
    // slot: its tap then does nothing, and draw hides the child.
    for (const [name, slot] of Object.entries(slots()))
      view.getChild(name)!.on('tap', this, () => slot?.tap(this.card!));
  }

  override afterOpen(): void {
    // Ends a picture mode left over from before, so that each opening starts with the info
    // visible.
    this.modelChange = false;
    this.view.ani1.play();
  }

  override draw(): void {
    const { view } = this;
    const card = this.card!;
    drawHeroSheet(view, card, CardAwakenPanel.getMe().skillOf(card));
    drawLevelCap(view, card);
    this.drawStep(card);
    for (const [name, slot] of Object.entries(slots())) view.getChild(name)!.visible = slot?.show(view, card) ?? false;
  }

  private drawStep(card: Card): void {
    const { view } = this;
    const { hero } = card;
    const step = stepOf(hero);
    const own = !isInCrystal(card);
    const plan = this.checkUpLev(card);
    // With no plan the price of the next level is shown instead, so the player still sees what it
    // takes; with no next level either, the list is empty and the boxes hide.
    const cost = plan?.cost ?? nextLevelOf(hero)?.cost2 ?? [];
    const grade = nextGradeOf(hero);

    view.imgMax.visible = step === 'none';
    view.labFull.visible = step === 'advance' || step === 'starTasks';
    view.boxCost.visible = own && (step === 'level' || step === 'starUp') && cost.length > 0;
    // With a single cost, `cost[1]` is undefined, so the second box's parent is hidden and
    // `setItem` is not called for it.
    [view.boxCost1, view.boxCost2].forEach((box, i) => {
      box.parent!.visible = cost[i] !== undefined;
      if (cost[i]) box.setItem(cost[i], true);
    });
    view.btnQuaUp.visible = own && step === 'advance';
    // The test for a grade comes first because `priceOfGrade` needs one.
    view.imgTipQua.visible = grade !== undefined && affords(heldOf, priceOfGrade(grade));
    // This button also serves 'starUp', where it leads to the star tab, and 'starTasks', where it
    // is gray.
    view.btnLevUp.visible = own && step !== 'advance' && step !== 'none';
    view.btnLevUp.gray = step === 'starTasks';
    view.btnLevUp.label = step === 'starUp' ? '前往升星' : this.labelOf(own, plan);
    view.imgTipUp.visible = step === 'level' && plan !== undefined;
  }

  private labelOf(own: boolean, plan?: LevelPlan): string {
    if (!own) return StrTools.toStr(Text.TO_CRYSTAL);
    return plan ? StrTools.toStr(Text.LEVELS, [plan.time]) : StrTools.toStr(Text.LEVEL);
  }

  openAttrPanel(): void {
    CardAttrPanel.getMe().open({ card: this.card! });
  }

  // ---- what it sends ----

  private levelUp(): void {
    // The request names only the hero, not the number of levels that the label promised. Only
    // 'starUp' sends nothing, as it turns to another tab.
    const card = this.card!;
    if (isInCrystal(card)) SysRef.levCrystalManager.openFor(card);
    else if (stepOf(card.hero) !== 'starUp') this.request(CardCmd.REQ_UPGRADE, { heroOnlyId: Number(card.OnlyID) });
    // the button that he goes on tapping has just brought the last level
    else if (isMeant('chosen')) SysRef.cardMain.openTab(HeroTab.STAR);
  }

  /** He has been told what he is short of; this is where it can be had. */
  private showWayOn(): void {
    // The answer may come when the frame has no hero or the player is no longer where he asked;
    // then no window may pop up.
    if (!this.card || !this.isWhereAsked(CardCmd.REQ_UPGRADE)) return;
    const { hero } = this.card;
    const grade = nextGradeOf(hero);
    const price = stepOf(hero) === 'advance' && grade ? priceOfGrade(grade) : (nextLevelOf(hero)?.cost2 ?? []);
    // Costs are tested one at a time and in order: if the first is covered and the second isn't,
    // the way to the second opens. If each is covered by now, nothing opens.
    const short = price.find((cost) => !affords(heldOf, [cost]));
    if (short) GetWayTip.getMe().openID(asItem(short).dwBaseId);
  }

  private advance(): void {
    const card = this.card!;
    if (isInCrystal(card)) SysRef.levCrystalManager.openFor(card);
    else CardupTip.getMe().open(card);
  }
}
