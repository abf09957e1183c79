/*
 * Runs a page with a normal and an advanced hunt. The tab picks an entry of HUNTS, whose summon
 * row supplies the prices for draw and goes to drawThings on a tap; the result comes back to
 * handleRet, which plays the effect and has the popup shown. The red dots are wired in initManager
 * and their checks read nothing from the view, so they work before the page is built. The effect
 * loops from preOpen until afterClose disposes of it.
 */
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { bowuguan1UI } from '#ui/bowuguan1UI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { GameAction } from '../../Others/GameAction.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { showWherePaid } from '../../recharge/showWherePaid.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { genType, RDType } from '../../redDot/RDType.ts';
import { mayDrawInBulk, meansFor, showPrice } from '../../summon/drawing.ts';
import { RuinsProPanel } from '../../summon/RuinsProPanel.ts';
import { SummonCmd, SummonCode } from '../../summon/SummonCmd.ts';
import { RateType, SummonType } from '../../summon/SummonType.ts';
import { itemPrice, priceOf } from '../../summon/summonRules.ts';
import { ratesOf, summonRowOf } from '../../summon/summonTables.ts';
import {
  affordsTen,
  areThingsBarred,
  checkCrazyCost,
  drawThings,
  paidLeft,
  showDrawn,
} from '../../summon/thingDraws.ts';
import type { SummonTpl } from '../../summon/tpl/SummonTpl.ts';
import { HuntPage } from '../../turnTable/HuntPage.ts';
import { isMuseumOpen, MuseumDot } from '../museumPanels.ts';

/** By tab. */
const HUNTS = [
  { type: SummonType.COLLECTION_NORMAL, rates: RateType.RUINS, dot: genType(FunID.COLLECTION, 1, 0) },
  { type: SummonType.COLLECTION_ADV, rates: RateType.RUINS_ADV, dot: genType(FunID.COLLECTION, 1, 1) },
] as const;
type Hunt = (typeof HUNTS)[number];
const ADVANCED = 1;

const HELP = 1500;
const TO_LADDER_TRACK = 88;
const EFFECT = 1059;
/** From a result to its popup. */
const SHOW_MS = 1500;

/**
 * A missing row counts as having no tickets. Nine are not enough, as the dot stands for a full
 * draw of ten.
 */
const hasTenTickets = (row?: SummonTpl) => row !== undefined && meansFor(row).items >= 10;

/** The hunt for the museum's fragments, a page of the treasure hunt. */
export class RuinsManager extends ManagerBase<bowuguan1UI> {
  private effect: SkEffect | null = null;

  constructor() {
    super(bowuguan1UI, { atlas: 'bowuguan.json' });
  }

  override initManager(): void {
    SysRef.turnTableManager.addPage(this, HuntPage.RUINS);
    this.onResult(SummonCmd.RET_SUMMON, SummonCode.DRAWN, this.handleRet);
    this.listen(
      [ItemCmd.UPDATE_BAG_ITEM, ItemCmd.UPDATE_WEALTH, UINotice.PLAYER_LEVEL_CHANGE, UINotice.UPDATA_SUMMON_INFO],
      this.checkTip,
    );
    // The dots form a chain: from each tab to the page, and from the page to the museum's button
    // for the hunt.
    for (const { type, dot } of HUNTS) {
      RDBinder.watch(this, dot, () => isMuseumOpen() && hasTenTickets(summonRowOf(type)));
      RDBinder.lightAlso(dot, HuntPage.RUINS.dot);
    }
    RDBinder.watch(this, HuntPage.RUINS.dot, this.tempts);
    // Unlike the page's own dot, this one also requires that the treasure hunt has no panel open.
    RDBinder.watch(this, RDType.TURN_TABLE, () => !SysRef.turnTableManager.openPanel && this.tempts());
    RDBinder.lightAlso(HuntPage.RUINS.dot, MuseumDot.HUNT_BUTTON);
  }

  /** Currency is only worth a dot to somebody who hasn't looked yet. */
  private tempts(): boolean {
    // A hunt without a row becomes an empty array, which flatMap drops, so affordsTen is only
    // given real rows.
    return !this._uiInited && isMuseumOpen() && HUNTS.flatMap(({ type }) => summonRowOf(type) ?? []).some(affordsTen);
  }

  checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  // ---- the page ----

  get tabType(): number {
    return this.view.tabSelect.selectedIndex;
  }

  private get hunt(): Hunt {
    // An index outside the table, such as -1 while no tab is selected, falls back to the advanced
    // hunt.
    return HUNTS[this.tabType] ?? HUNTS[ADVANCED];
  }

  override initPanel(): void {
    const { view } = this;
    RDBinder.bindRD(view.imgTip0, HUNTS[0].dot);
    RDBinder.bindRD(view.imgTip1, HUNTS[1].dot);
    view.tabSelect.on('change', this, this.redraw);
    view.checkCrazy.on('change', this, this.redraw);
    view.btnExtract1.on('tap', this, () => this.drawFor(SummonType.ONE));
    view.btnExtract2.on('tap', this, () => this.drawFor(view.checkCrazy.selected ? SummonType.CRAZY : SummonType.TEN));
    view.btnPreview.on('tap', this, () => RuinsProPanel.getMe().showPanel(this.hunt.rates));
    view.btnTips.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    view.btnAdd.on('tap', this, () => GameAction.doAction(TO_LADDER_TRACK));
    showWherePaid(view.btnAdd);
    // the museum opens before the ladder
    SysRef.funcopenManager.dimWay(view.btnAdd, FunID.LADDER);
    RDBinder.recheck(this);
  }

  override preOpen(): void {
    this.view.tabSelect.selectedIndex = ADVANCED;
    this.play('loop');
  }

  /** The lesser tributes and fragments lie only in the normal hunt. */
  override turnToSource(itemId: number): void {
    const gives = ({ rates }: Hunt) => ratesOf(rates).some(({ itemID }) => itemID === itemId);
    // The tab moves only if the current hunt can't give the item; something found in both leaves
    // the player where he is.
    if (!gives(this.hunt)) this.view.tabSelect.selectedIndex = HUNTS.findIndex(gives);
  }

  override turnToUse(itemId: number): void {
    const tab = HUNTS.findIndex(({ type }) => itemPrice(summonRowOf(type)!)?.id === itemId);
    // The index is -1 when neither hunt is paid for with this item, and the tab then stays as it
    // is.
    if (tab >= 0) this.view.tabSelect.selectedIndex = tab;
  }

  override afterClose(): void {
    this.effect?.dispose();
    // Cleared so that the next play doesn't dispose of the same effect again.
    this.effect = null;
  }

  private play(motion: 'show' | 'loop'): void {
    // The old effect goes first, so that two never overlap. Only 'loop' is asked to repeat, which
    // is why handleRet has to start it again after 'show'.
    this.effect?.dispose();
    this.effect = ResGetTools.playSkEffect(this.view.effect, EFFECT, motion, motion === 'loop');
  }

  override draw(): void {
    const { view } = this;
    const row = summonRowOf(this.hunt.type);
    // Without a row there are no prices to work out: both buttons are disabled and the rest of the
    // page stays as it was last drawn.
    view.btnExtract1.disabled = view.btnExtract2.disabled = !row;
    if (!row) return;
    const { items } = meansFor(row);
    view.imgAdve.visible = this.tabType === ADVANCED;
    view.imgTips.visible = hasTenTickets(row);
    view.boxRes.visible = row.dayTime > 0;
    // With a dayTime of 0 the box around it is hidden, and paidLeft isn't asked.
    view.labResCnt.text = row.dayTime ? paidLeft(row) : '';
    view.checkCrazy.visible = view.imgCrazy.visible = mayDrawInBulk();

    view.boxCost1.Icon.itemID = itemPrice(row)?.id ?? 0;
    view.boxCost1.setCost(items, -1);
    // While the box is ticked, both count and price come from checkCrazyCost; otherwise it is ten
    // at the row's price, with the items held taken into account. A count of 0 still reads as 1 on
    // the button.
    const more = view.checkCrazy.selected ? checkCrazyCost(row) : { count: 10, price: priceOf(row, 10, items) };
    showPrice(view.cost1, priceOf(row, 1, items));
    showPrice(view.cost2, more.price);
    view.btnExtract2.label = `探宝${more.count || 1}次`;
    // Barred draws are only grayed, not disabled as they are without a row, so a tap still reaches
    // drawThings.
    view.btnExtract1.gray = areThingsBarred(row, SummonType.ONE);
    view.btnExtract2.gray = areThingsBarred(row, view.checkCrazy.selected ? SummonType.CRAZY : SummonType.TEN);
  }

  // ---- drawing ----

  private drawFor(counttype: number): void {
    const row = summonRowOf(this.hunt.type);
    if (row) drawThings(row, counttype);
  }

  private handleRet(result: OperResult): void {
    // Results of other summon types arrive under the same command and are passed over here. The
    // type is made a number first, because the comparison is strict.
    if (!HUNTS.some(({ type }) => type === Number(result.p1))) return;
    // The result may arrive once the page is closed; an effect started then would outlive
    // afterClose. The callback asks again, since the page can also close during the wait of
    // SHOW_MS.
    if (this.isOpen) this.play('show');
    showDrawn(result, SHOW_MS, () => this.isOpen && this.play('loop'));
  }
}
