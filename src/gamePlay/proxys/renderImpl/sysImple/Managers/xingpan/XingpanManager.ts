/*
 * Keeps the player's star chart and bag of astrals as the server's messages leave them, draws one
 * page of slots, and answers the panels around it. Messages arrive in initManager, change
 * totalPage or the bag, and then set off the red dots and a redraw. A tap on a slot notes it in
 * `slot` and opens one of three panels by the slot's state; the requests later read page and slot
 * from here. The sums and cost rules are in chartRules. A pageIndex counts from 0, while a page
 * and a slot count from 1.
 */
import type { Image } from '#engine';
import type { stAstralAble, stAstrolabePage, stAstrolabeSlot } from '#game/kyr/netconnection/generated/messages';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { wangzuoxingpanUI } from '#ui/wangzuoxingpanUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { HOLD_CHANGES } from '../card/cardBase/holds.ts';
import { Hold } from '../card/Hold.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { HuntPage } from '../turnTable/HuntPage.ts';
import { ThronePage } from '../yingxiongwangzuo/YingXiongWangZuo.ts';
import {
  asShown,
  astralRow,
  boostedAttrs,
  cascade,
  chartBonus,
  flatAttrs,
  getAttrPer,
  OFFERED_STAR,
  pageLevel,
  skillRowsOf,
  slotRow,
  slotRowsOf,
  totalLevel,
  unlockItem,
} from './chartRules.ts';
import type { AstralSlot } from './runtime/AstralSlot.ts';
import { asBoost, asRow, isMainAttr, MAIN_ATTRS, showPageTabs } from './shownAstrals.ts';
import type { XingguangSkillTpl } from './tpl/XingguangSkillTpl.ts';
import type { XingguangtiTpl } from './tpl/XingguangtiTpl.ts';
import { XingguangtiCmd } from './XingguangtiCmd.ts';
import { XingpanActTipPanel } from './XingpanActTipPanel.ts';
import { XingpanAttrPanel } from './XingpanAttrPanel.ts';
import { XingpanBagPanel } from './XingpanBagPanel.ts';
import { XingpanLibPanel } from './XingpanLibPanel.ts';
import { XingpanShowPanel } from './XingpanShowPanel.ts';
import { XingpanSkillPanel } from './XingpanSkillPanel.ts';
import { XingpanTips } from './XingpanTips.ts';

const Text = { HELP: 1897, NEXT_SKILL: 1903 } as const;
/**
 * One dot for each page, by its index from 0. takePages makes it light the dot of the whole chart
 * as well.
 */
const pageDot = (index: number) => genType(FunID.XINGPAN, 1, index);

/** The star chart: pages of slots whose astrals strengthen all heroes. A page of the throne. */
export class XingpanManager extends ManagerBase<wangzuoxingpanUI> {
  /** By position, each with its slots in order. */
  totalPage: readonly stAstrolabePage[] = [];
  /** The one that was tapped last, from 1. */
  slot = 0;
  readonly getTpl = astralRow;
  readonly getSkills = skillRowsOf;

  /**
   * Astral id to number held. Only counts above 0 are kept, so being in the map means that there
   * is at least one.
   */
  private readonly bag = new Map<number, number>();
  /**
   * Slot n is at position n - 1.
   */
  private boxes: AstralSlot[] = [];
  /** The page. */
  declare protected errand?: number;

  constructor() {
    super(wangzuoxingpanUI, { atlas: 'xingpan.json', funcId: FunID.XINGPAN });
  }

  override initManager(): void {
    SysRef.yingxiongwangzuo.addPage(this, ThronePage.STAR_CHART);
    // MSG_BAG is merged into what is there, so without this the astrals of an earlier session
    // would stay in the bag.
    this.listen(Session.ENTERED, () => this.bag.clear());
    this.listen(XingguangtiCmd.MSG_INFO, ({ pages }) => this.takePages(pages));
    // Carries a single page, which replaces the one with its number. With two pages held, page 3
    // gives toSpliced(2, 1, page), which has nothing to remove and appends it.
    this.listen(XingguangtiCmd.UPDATE_BAG_INFO, ({ pages: page }) => {
      if (page) this.takePages(this.totalPage.toSpliced(page.page - 1, 1, page));
    });
    this.listen(XingguangtiCmd.MSG_BAG, ({ astrals }) => {
      // Each val is the new count, not a difference, and ids that are not mentioned keep theirs.
      for (const { key, val } of astrals) {
        if (val > 0) this.bag.set(key, val);
        else this.bag.delete(key);
      }
      this.checkTip();
    });
    // The answers only show a message for their code. The chart itself changes through the
    // messages above.
    for (const cmd of [XingguangtiCmd.REQ_UNLOCK, XingguangtiCmd.REQ_EQUIP, XingguangtiCmd.REQ_UP]) {
      this.listen(cmd, ({ code }) => SendMsgTools.msgByOper(cmd, code));
    }
    // Items pay for a slot and holds decide which heroes are free, so these events can change what
    // getTip answers though the chart is the same.
    this.listen([ItemCmd.UPDATE_BAG_ITEM, UINotice.PLAYER_LEVEL_CHANGE], this.checkTip);
    this.listen(HOLD_CHANGES, this.checkTip);
  }

  /**
   * Each change of totalPage comes through here. The slots are sorted in a copy, and their order
   * counts: a page's skill adds up levels only as far as the core astral, so levels 3 and 2, a
   * core of 4 and then a 5 give 9.
   */
  private takePages(pages: readonly stAstrolabePage[]): void {
    this.totalPage = pages.map((page) => ({ ...page, slots: page.slots.toSorted((a, b) => a.slotid - b.slotid) }));
    CardTool.setOwned(chartBonus, { astrolabes: this.shownPages });
    // The number of pages is known only once they arrive, so their dots are bound here and not in
    // initManager.
    for (const index of pages.keys()) {
      RDBinder.watch(this, pageDot(index), () => this.hasWork(index));
      RDBinder.lightAlso(pageDot(index), ThronePage.STAR_CHART.dot);
    }
    this.redraw();
    // Comes after totalPage is replaced, because panels that follow this call read `worn` and the
    // pages straight away.
    this.sendCall('starChartChanged');
  }

  /**
   * The slots draw their dots from getTip themselves, so rechecking the bound dots alone would
   * leave the boxes as they were.
   */
  private checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  // ---- what others ask ----

  /** The one that is shown, from 1. */
  get page(): number {
    // The selected tab is the only record of the page, so `worn` and the requests mean whichever
    // page is selected when they run.
    return this.view.tabPage.selectedIndex + 1;
  }

  private get shownPages(): stAstralAble[] {
    return this.totalPage.map(asShown);
  }

  getPageEquip(pageIndex: number): stAstrolabePage | undefined {
    return this.totalPage[pageIndex];
  }

  /**
   * Measures the player's own pages unless others are handed in. This is the lowest astral's level
   * and not the sum that levelOf gives: a full page takes its weakest slot.
   */
  getPageLev(pageIndex: number, pages: readonly stAstralAble[] = this.shownPages): number {
    return pageLevel(pages[pageIndex]);
  }

  /**
   * The sum of the page's astral levels, so 3, 2 and 4 give 9. Takes the page from 1, and gives 0
   * for one that is not held.
   */
  private levelOf(page: number): number {
    const record = this.totalPage[page - 1];
    return record ? totalLevel(asShown(record)) : 0;
  }

  getSkillLev(page: number): number {
    // An empty page counts as level 1 here, while levelOf gives 0.
    return this.levelOf(page) || 1;
  }

  /** The row that a level has reached; the first one below that. */
  getSkill(page: number, level: number): XingguangSkillTpl | undefined {
    // The rows come with the lowest threshold first, which findLast relies on. With thresholds 5,
    // 10 and 20, level 12 finds the row of 10, and level 3 falls back to that of 5. Undefined only
    // if the page has no rows.
    const rows = skillRowsOf(page);
    return rows.findLast(({ lev }) => lev <= level) ?? rows[0];
  }

  getNextSkill(level: number): XingguangSkillTpl | undefined {
    // Strictly above the level: at exactly 10, with thresholds 10 and 20, the next is 20.
    // Undefined once the last is reached, which draw shows as the highest level.
    return skillRowsOf(this.page).find(({ lev }) => lev > level);
  }

  getCount(astralId: number): number {
    return this.bag.get(astralId) ?? 0;
  }

  /** What the bag holds, of one type or of all; the highest level first. */
  getAstrals(type?: number): { row: XingguangtiTpl; count: number }[] {
    return [...this.bag]
      .flatMap(([id, count]) => {
        // An id without a row in the table is left out, as is one of another type.
        const row = astralRow(id);
        return row && (type === undefined || row.type === type) ? { row, count } : [];
      })
      .sort((a, b) => b.row.lev - a.row.lev || a.row.type - b.row.type);
  }

  haveTypeCount(type: number): boolean {
    return this.getAstrals(type).length > 0;
  }

  /** Those who could be given up for a slot. */
  getHeroesByGrade(grade: number): Card[] {
    return SysRef.cardBagManager.Cards.filter(({ Star, Tpl }) => Star === OFFERED_STAR && Tpl.grade === grade);
  }

  /** How many of them are free to go: no dot shall ask for one who is locked, or stands in a line-up. */
  getNumByGrade(grade: number): number {
    return this.getHeroesByGrade(grade).filter((card) => card.disOper() === Hold.NONE).length;
  }

  /**
   * Works out the upgrade against the player's own bag. If it takes 2 copies and 1 is held, 1 is
   * missing; if the level below takes 2 for its own upgrade, that missing copy costs 2 + 1 = 3 of
   * them. Nothing is used up here. At the top level, where no cost is set, there are no costs and
   * `passes` is false.
   */
  calculateItem(astralId: number) {
    return cascade(astralId, (id) => this.getCount(id));
  }

  /** The astral in the slot that was tapped last. */
  get worn(): XingguangtiTpl | undefined {
    // Looked up anew each time, so after an upgrade it is the astral that has taken the old one's
    // place.
    return astralRow(this.slotOf(this.page - 1, this.slot)?.astralid ?? 0);
  }

  private slotOf(pageIndex: number, slotId: number): stAstrolabeSlot | undefined {
    return this.totalPage[pageIndex]?.slots.find(({ slotid }) => slotid === slotId);
  }

  /** Whether a slot can be opened, filled, or raised. Its own dot, that of its page and those on the way there ask this. */
  getTip(pageIndex: number, slotId: number): boolean {
    // A page that is not held has no row here, so its slots show no dot.
    const row = this.totalPage[pageIndex] && slotRow(pageIndex + 1, slotId);
    const slot = this.slotOf(pageIndex, slotId);
    if (!row) return false;
    // A slot without a record counts as locked.
    if (!slot?.unlock) {
      // Each item must be there in full; an empty cost list counts as paid. Heroes matter only
      // where cardCnt is not 0, and then only free ones of the grade count.
      const isPaid = row.cost.every(({ dwBaseId, dwCount }) => CoinType.getItemNum(dwBaseId) >= dwCount);
      return isPaid && (!row.cardCnt || this.getNumByGrade(row.cardTx) >= row.cardCnt);
    }
    if (!slot.astralid) return this.haveTypeCount(row.type);
    return this.calculateItem(slot.astralid).passes;
  }

  private hasWork(pageIndex: number): boolean {
    // While the feature is closed no page dot is lit, whatever the slots would say.
    if (!SysRef.funcopenManager.sysAvailable(FunID.XINGPAN)) return false;
    return slotRowsOf(pageIndex + 1).some(({ sort }) => this.getTip(pageIndex, sort));
  }

  openIndex(pageIndex: number): void {
    this.comeFor(pageIndex, () => this.leadHere());
  }

  // ---- the chart ----

  override initPanel(): void {
    const { view } = this;
    // This order gives the slots their numbers: the children of box0, then those of box1, then
    // boxBest. It has to agree with `sort` in the slot table, or taps and pictures would land on
    // the wrong slot.
    this.boxes = [...view.box0.children, ...view.box1.children, view.boxBest] as AstralSlot[];
    for (const [i, box] of this.boxes.entries()) box.on('tap', this, () => this.boxClick(i + 1));
    showPageTabs(view.tabPage, this.totalPage.length);
    // Starts on the last page, chosen before the change handler is attached.
    view.tabPage.selectedIndex = this.totalPage.length - 1;
    view.tabPage.on('change', this, this.redraw);
    view.boxCost15.Icon.itemID = unlockItem();
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnBag.on('tap', this, () => XingpanShowPanel.getMe().openMe());
    view.btnLib.on('tap', this, () => XingpanLibPanel.getMe().openMe());
    view.btnSkill.on('tap', this, () => XingpanSkillPanel.getMe().openMe());
    view.btnCast.on('tap', this, () => SysRef.openMe('godCastManager'));
    SysRef.godCastManager.bindWay(view.btnCast);
    view.btnMaster.on('tap', this, () => SysRef.openMe('cardBagManager'));
    view.btnTreasure.on('tap', this, () => SysRef.turnTableManager.openByIndex(HuntPage.STARRY_SKY.tab));
    // Both open the same breakdown. The summary is worked out at the tap, so it matches the
    // current pages.
    for (const control of [view.labAttr, view.btndetail])
      control.on('tap', this, () => XingpanAttrPanel.getMe().open(this.summary));
  }

  override draw(): void {
    const { view } = this;
    // Has to come before page is read, since it can move the selected tab.
    this.checkTabChild();
    const { page } = this;
    this.boxes.forEach((box, i) => {
      const slot = this.slotOf(page - 1, i + 1);
      const hasTip = this.getTip(page - 1, i + 1);
      const row = slotRow(page, i + 1);
      // A null hides the box, for a slot that this page does not have in the table.
      box.dataSource = row ? { row, slot, hasTip } : null;
    });

    const level = this.levelOf(page);
    const next = this.getNextSkill(level);
    // Adds up all pages, not just the shown one, with the boosts worked in.
    const attrs = AttrType.arr2Dic(boostedAttrs(this.shownPages));
    view.labLev.text = `${level}级`;
    view.labTip.html = next ? StrTools.formatHTMLById(Text.NEXT_SKILL, [next.lev, next.skill[1]!]) : '最高等级';
    // Boosts leave fractions: 333 with a boost of 500 ten-thousandths is 349.65, shown as 349.
    view.listAttr.array = MAIN_ATTRS.map((type) => ({ type, value: Math.floor(attrs[type] ?? 0) }));
    view.boxCost15.setCost(CoinType.getItemNum(unlockItem()), -1);
  }

  private checkTabChild(): void {
    const { tabPage } = this.view;
    // Noted before showPageTabs may replace the labels. An errand goes before the selected tab,
    // and `??` lets index 0 count as one.
    const shown = this.errand ?? tabPage.selectedIndex;
    showPageTabs(tabPage, this.totalPage.length);
    // Done at each draw, because a new page brings a new tab.
    for (const [i, tab] of tabPage.items.entries()) RDBinder.bindRD(tab.getChild<Image>('tip')!, pageDot(i));
    // Kept within the pages held. With none at all it is 0, so page is 1 and its slots are drawn
    // as locked.
    tabPage.selectedIndex = Math.max(0, Math.min(shown, this.totalPage.length - 1));
  }

  override afterClose(): void {
    // Taps give numbers from 1, so 0 means that no slot is chosen.
    this.slot = 0;
  }

  private boxClick(slotId: number): void {
    const { page } = this;
    const row = slotRow(page, slotId);
    const slot = this.slotOf(page - 1, slotId);
    // Set before a panel opens, because the panels read `worn` and the requests send this number.
    this.slot = slotId;
    if (!row) return;
    if (!slot?.unlock) XingpanActTipPanel.getMe().open(row);
    else if (slot.astralid) XingpanTips.getMe().open({ dwBaseId: slot.astralid, page });
    else XingpanBagPanel.getMe().open({ type: row.type });
  }

  /** What all astrals add up to. */
  get summary() {
    // Splits the plain values into main attributes and others. The boosts are listed by
    // themselves, ahead of the other special entries, and are not worked into the values as they
    // are in draw.
    const pages = this.shownPages;
    const flat = flatAttrs(pages);
    const special = [...getAttrPer(pages).map(asBoost), ...flat.filter((entry) => !isMainAttr(entry)).map(asRow)];
    return { base: flat.filter(isMainAttr).map(asRow), special };
  }

  // ---- what it sends, all for the slot that was tapped ----

  reqUnlock(cardonlyids: number[]): void {
    // The heroes to give up are named by the caller; page and slot are read at the moment of
    // sending.
    this.request(XingguangtiCmd.REQ_UNLOCK, { pageid: this.page, slotid: this.slot, cardonlyids });
  }

  reqEquip(astralid: number): void {
    this.request(XingguangtiCmd.REQ_EQUIP, { pageid: this.page, slotid: this.slot, astralid });
  }

  reqUpgrade(astralid: number): void {
    // Sends only the astral's id. The costs from calculateItem are for display and for the check
    // beforehand.
    this.request(XingguangtiCmd.REQ_UP, { pageid: this.page, slotid: this.slot, astralid });
  }
}

/**
 * Merges the call into the shared Calls type, so its name is known wherever calls are sent or
 * followed. It carries no data.
 */
declare module '../../notices.ts' {
  interface Calls {
    /** A page of the star chart has changed, or there is a new one. */
    starChartChanged: undefined;
  }
}
