/*
 * Runs the world boss event in one window with three pages: the fight, the eggs and the ranking of
 * the eggs. A boss row and an egg row supply the ticket, the rank type, the gift packs and the
 * summon type. The ranking arrives by message into `entries`, which is emptied at each opening and
 * asked for on turning to its page. Egg draws go through the base class, and a fight goes through
 * the card formation before its request is sent. The battle field takes its multiplier and the
 * fill of its bar from here.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { splitAsItems } from '#game/resource/pattern/itemLists';
import { StatusTpl } from '#game/resource/pattern/StatusTpl';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { shijiebosszhuUI } from '#ui/shijiebosszhuUI';
import { SysRef } from '../../../SysRef.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import { CombatCmd } from '../../combat/CombatCmd.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { hearRanking } from '../../rank/hearRanking.ts';
import type { RankEntry } from '../../rank/RankEntry.ts';
import { isOwn } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { showRanking } from '../../rank/rankViews.ts';
import { RankTpl } from '../../rank/tpl/RankTpl.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { tellTooFew } from '../../shop/money.ts';
import { meansFor } from '../../summon/drawing.ts';
import { SummonType } from '../../summon/SummonType.ts';
import { itemPrice } from '../../summon/summonRules.ts';
import { TargetDraw } from '../base/TargetDraw.ts';
import { BERSERK_MOST, ticketsFor } from '../berserk.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import { WorldBossCmd } from './WorldBossCmd.ts';
import { WorldRwdPanel } from './WorldRwdPanel.ts';
import { fillOf, monsterIn, multiplierOf, WorldBossOper, WorldBossRows } from './worldBossRules.ts';

const Text = { FREE: 321, FIGHT: 346, RULES: 1976, OVER: 2066 } as const;
const Page = { BOSS: 0, EGG: 1, RANKS: 2 } as const;
const Dot = { ALL: 0, BOSS: 1, EGG: 2 } as const;
const EGG_EFFECT = 1116;

/**
 * The text is that of entry 1 of the status; a status without such an entry gives an empty text.
 */
function buffText(status = 0): string {
  const levels = StatusTpl.peek(status);
  return StrTools.formatHTML(levels?.[1]?.desc ?? '');
}

/** A boss whose prize grows with the damage, eggs that are smashed for a hero, and the ranking of those who smash them. */
export class WorldBossManager extends TargetDraw<shijiebosszhuUI> {
  /**
   * Undefined means that no ranking has come since the last opening; an empty array means that one
   * came with nobody in it.
   */
  private entries?: readonly RankEntry[];
  private figure?: ShownFigure;

  constructor(id: number = FunID.WORLD_BOSS) {
    super(shijiebosszhuUI, id, SummonType.EGG, EGG_EFFECT);
  }

  override initManager(): void {
    super.initManager();
    hearRanking(
      this,
      () => this.rankType,
      (entries) => {
        this.entries = entries;
        // The prizes can be opened before the ranking has come, so they are shown again once the
        // player's place is known.
        if (WorldRwdPanel.getMe().isOpenOrComing) this.showPrizes();
      },
    );
  }

  // ---- how things stand ----

  private get bossRow(): ActivityDetailTpl | undefined {
    // Only the first row of a kind counts. Without one this is undefined, which the readers below
    // turn into 0 or an empty list.
    return this.rowsOf(WorldBossRows.BOSS)[0];
  }

  private get eggRow(): ActivityDetailTpl | undefined {
    return this.rowsOf(WorldBossRows.EGG)[0];
  }

  override get summonType(): number {
    // With `||` a key of 0 counts as no summon too, and gives -1 like a missing row.
    return this.eggRow?.key1 || -1;
  }

  private get rankType(): number {
    return this.eggRow?.rankType ?? 0;
  }

  get crazyMaxCnt(): number {
    return this.getGpV(BERSERK_MOST);
  }

  private get tickets(): number {
    return this.bossRow ? CoinType.getItemNum(this.bossRow.key2) : 0;
  }

  private get isFree(): boolean {
    return (this.info.worldboss?.freefight ?? 0) > 0;
  }

  /** How many smashes his hammers pay for. */
  private get smashes(): number {
    // Hammers held are divided by the price of one smash, and the fraction is kept: 25 hammers at
    // 2 each give 12.5, enough for a ten. Without a row or a price the result is 0, so nothing is
    // divided by a missing amount.
    const row = this.summonTpl;
    const price = row && itemPrice(row, 1);
    return price ? meansFor(row).items / price.amount : 0;
  }

  getRwd(damage: number): number {
    return multiplierOf(this._actTpl, damage);
  }

  getValue(damage: number): number {
    return fillOf(this._actTpl, damage);
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, Dot.ALL)];
  }

  /** Each of its two pages has packs of its own. */
  override checkTip(): boolean {
    const { isOver, tickets, smashes, bossRow, eggRow } = this;
    const hasPack = (row?: ActivityDetailTpl) => this.hasFree(row?.rmbGift);
    // Both pages are worked out before they are joined. Put straight into the `||`, the call for
    // the egg page would be skipped whenever the boss page had a tip.
    const boss = this.tipPage(RDType.genType(this.actType, Dot.BOSS), (!isOver && tickets > 0) || hasPack(bossRow));
    const egg = this.tipPage(RDType.genType(this.actType, Dot.EGG), (!isOver && smashes > 1) || hasPack(eggRow));
    return boss || egg;
  }

  protected override get giftPacks(): readonly number[] {
    return [this.bossRow, this.eggRow].flatMap((row) => row?.rmbGift ?? []);
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.worldBossField.openByCombating();
  }

  override initPanel(): void {
    super.initPanel();
    const { view } = this;
    this.figure = new ShownFigure(view.boxModel);
    RDBinder.bindRD(view.imgTipWorldBoss, RDType.genType(this.actType, Dot.BOSS));
    RDBinder.bindRD(view.imgTipEgg, RDType.genType(this.actType, Dot.EGG));
    // Chosen before the listener is added, so that it can't set off `turnPage` while the panel is
    // still being prepared.
    view.tabType.selectedIndex = Page.BOSS;
    view.tabType.on('change', this, this.turnPage);
    // The box decides how many tickets the shown cost comes to, so a change has to draw the page
    // again.
    view.checkCrazy.on('change', this, this.redraw);
    view.btnCha.on('tap', this, this.challenge);
    view.btn1.on('tap', this, () => this.smash(1));
    view.btn10.on('tap', this, () => this.smash(10));
    view.btnGift.on('tap', this, () => this.showGifts(this.bossRow));
    view.btnGrit.on('tap', this, () => this.showGifts(this.eggRow));
    view.btnJiangli.on('tap', this, this.showPrizes);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.RULES));
  }

  override preOpen(): void {
    // Drops the ranking of the previous opening, so that it isn't taken for the present one.
    // `turnPage` then asks anew if the ranks page is still selected.
    this.entries = undefined;
    this.turnPage();
  }

  private turnPage(): void {
    // The answer comes later, so the redraw below shows the page with whatever `entries` holds by
    // now.
    if (this.view.tabType.selectedIndex === Page.RANKS) SysRef.rankManager.reqRankInfo(this.rankType);
    this.redraw();
  }

  override renderPanel(): void {
    const { boxshijieboss, boxzadan, boxzadanpaihang, tabType } = this.view;
    const page = tabType.selectedIndex;
    // The order of the boxes has to match the numbers in `Page`: index 1 is the egg page.
    for (const [i, box] of [boxshijieboss, boxzadan, boxzadanpaihang].entries()) box.visible = i === page;
    if (page === Page.BOSS) this.renderBoss();
    else if (page === Page.EGG) this.renderEgg();
    else this.renderRanks();
  }

  private renderBoss(): void {
    const { view, tickets, isFree } = this;
    const kind = QueryTools.getCretTpl(monsterIn(this._actTpl), true);
    this.figure!.show(kind?.uiModel);
    view.labName.text = kind?.name ?? '';
    view.buff1.html = buffText(this.info.worldboss?.campbuff);
    view.buff2.html = buffText(this.info.worldboss?.workbuff);
    view.listRwd.array = splitAsItems(this.actControlTpl.orther);
    this.closeWhenOver(view.btnCha, view.btnGift);
    this.showFree(view.btnGift, this.bossRow?.rmbGift);
    // A free fight goes first, even when tickets are held: the label changes and the cost is
    // hidden.
    view.btnCha.label = StrTools.toStr(isFree ? Text.FREE : Text.FIGHT);
    view.boxCost.visible = !isFree;
    view.boxCost.Icon.itemID = this.bossRow?.key2 ?? 0;
    view.boxCost.setCost(tickets, ticketsFor(view.checkCrazy.selected, tickets, this.crazyMaxCnt));
  }

  private renderEgg(): void {
    const { view, smashes, mayDraw } = this;
    this.renderTarget();
    this.closeWhenOver(view.btnGrit);
    this.showFree(view.btnGrit, this.eggRow?.rmbGift);
    view.imgTip1.visible = mayDraw && smashes >= 1;
    view.imgTip10.visible = mayDraw && smashes >= 10;
    this.showCosts(view, this.summonTpl);
  }

  private renderRanks(): void {
    const { view, entries, rankType } = this;
    const smashed = this.eggRow ? this.countOf(this.eggRow) : 0;
    const least = RankTpl.get(rankType)?.limit ?? 0;
    const own = showRanking(view, rankType, entries);
    // For a ranking that came without the player. With a limit of 50, 60 smashes read as having
    // taken part and 20 as not listed; 0 smashes read as not listed even if the limit is 0. While
    // no ranking has come, this text is left alone.
    if (entries && !own) view.labRank.text = smashed && smashed >= least ? '已参与' : '未上榜';
    view.labVal.text = StrTools.getCurrencyStr(smashed);
  }

  override afterClose(): void {
    super.afterClose();
    this.figure?.show();
  }

  private showPrizes(): void {
    // Three outcomes: undefined while no ranking has come, -1 when it came without the player, and
    // otherwise his rank. Only a rank above 0 passes true to the lookup of the ranges.
    const place = this.entries && (this.entries.find(isOwn)?.rank ?? -1);
    const ranges = RankType.getRankRwdByRankType(this.rankType, (place ?? -1) > 0);
    WorldRwdPanel.getMe().showMe(ranges, place, this.info.totalrecharge);
  }

  // ---- what it sends ----

  private challenge(): void {
    // The end of the event is checked first, so nobody is told to get tickets for a fight that is
    // over. A free fight passes without any ticket.
    if (this.isOver) SendMsgTools.msgByID(Text.OVER);
    else if (!this.isFree && !this.tickets) tellTooFew(this.bossRow?.key2 ?? 0);
    else {
      // The kind of fight is settled at the tap. The request waits in the callback given to the
      // formation window, so changing the check box in between doesn't alter it.
      const operate = this.view.checkCrazy.selected ? WorldBossOper.CRAZY_FIGHT : WorldBossOper.FIGHT;
      const reqSaveCallBack = () => this.request(WorldBossCmd.REQ_OPER, { operate }, CombatCmd.INFO_COMBAT);
      SysRef.cardFormatManager.openID(FmtType.HUNT_ATK, { isChlg: true, reqSaveCallBack });
    }
  }

  private smash(count: 1 | 10): void {
    // The callback answers whether the hammers suffice, and on a shortage it also tells the player
    // which item is lacking. For a ten, 9.5 smashes' worth is too few.
    this.drawTowards(count, () => {
      const isEnough = this.smashes >= count;
      if (!isEnough) tellTooFew(itemPrice(this.summonTpl!)?.id ?? 0);
      return isEnough;
    });
  }
}
