/*
 * Keeps the server's timed pack offers and shows them in a panel with tabs and grades. takeOffers
 * turns a message into `offers`, picks the one to show and calls dropExpired, which removes those
 * that ended, sets the timers and updates the entrance button. draw works on `tabs`, a list of its
 * own built from the previous tabs and the offers, and finds the shown offer by `shownId` rather
 * than by place, so that a new order doesn't switch it. Whether an offer pops up depends on the
 * record kept on the device.
 */
import { clock } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import type { pbMeetGiftInfo, pbMeetGiftSingleInfo } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { PfApi } from '#pf/PfApi';
import { qiyulibaoUI } from '#ui/qiyulibaoUI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { inPlace } from '../../inPlace.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { Unasked } from '../../Unasked.ts';
import { Countdown } from '../base/Countdown.ts';
import { HitRwdCmd } from './HitRwdCmd.ts';
import { HitRwdTpl } from './HitRwdTpl.ts';
import { noteShown, wasShown } from './shownOffers.ts';

const BUTTON = 10;
const OVER_TEXT = 2066;
const FORMAT = '[hour]:[mm]:[ss]';
const DOTS = [RDType.HIT_RWD, RDType.genType(FunID.HIT_RWD, 0, 1)];

interface Offer {
  tpl: HitRwdTpl;
  group: pbMeetGiftSingleInfo;
}

const idOf = ({ tpl }: Offer) => tpl.id;
const isNews = ({ tpl }: Offer) => !wasShown(tpl.id);
/**
 * A number, so that the sort in takeOffers can subtract it.
 */
const isBegun = ({ group }: Offer) => Number(group.infos.some(({ isbuy }) => isbuy));

/** Packs that the server offers for a few hours. Each offer pops up once, and has a button for as long as it holds. */
export class HitRwdManager extends ManagerBase<qiyulibaoUI> {
  /** Those of which nothing was bought come first, then those that end soonest. */
  private offers: readonly Offer[] = [];
  /** The same, as he sees them: the arrows lead him to each. */
  private tabs: readonly Offer[] = [];
  /**
   * Filled by draw and never emptied, so a tab's tip stays off once its offer was drawn. It is
   * separate from the device's record, which decides on popups.
   */
  private readonly viewed = new Set<number>();
  /** The offer that is shown or is to be, and its grade. */
  private shownId = 0;
  private grade = 0;
  /**
   * Never reset, so messages that come after the panel was opened don't light the dots again.
   */
  private hasLitDots = false;
  private readonly popup = new Unasked(this, {
    isDue: () => this.isAvailable && this.offers.some(isNews),
    told: () => noteShown(this.offers.map(({ tpl }) => tpl.id)),
  });
  private readonly panelTimer = new Countdown((ms) => {
    this.view.labTime.text = TimerServer.formatByMiniSec(FORMAT, ms, true);
  });
  private readonly entranceTimer = new Countdown((ms) => this.showOnEntrances(ms));

  constructor() {
    super(qiyulibaoUI, { layer: 'myFloat', free: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(HitRwdCmd.MSG_INFO, this.takeOffers);
    // Availability also depends on funcopenManager, so the button is checked again even without a
    // new message.
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.FUNC_CONDITION_INITED], this.checkEntrance);
  }

  private takeOffers({ infos }: pbMeetGiftInfo): void {
    // An offer whose id has no table row is left out.
    const offers = infos.flatMap((group) => (HitRwdTpl.has(group.id) ? { tpl: HitRwdTpl.get(group.id)!, group } : []));
    // who is looking at one, or has just bought it, stays there until there is another one
    const wasHere = ({ tpl }: Offer) => this.isOpen && this.offers.some((offer) => offer.tpl === tpl);
    // Takes the last such offer in the message's order, so it must run before the sort below, and
    // before this.offers is replaced, as wasHere compares with the old list. If there is none,
    // shownId stays.
    this.shownId = offers.findLast((offer) => isNews(offer) && !wasHere(offer))?.tpl.id ?? this.shownId;
    // With A partly bought and ending at 100, B untouched until 300 and C untouched until 200, the
    // order is C, B, A.
    this.offers = offers.sort((a, b) => isBegun(a) - isBegun(b) || a.group.endtime - b.group.endtime);
    this.dropExpired();
    // Comes after dropExpired, so that isDue looks only at offers that still hold.
    this.popup.check();
  }

  private dropExpired(): void {
    const now = serverTime();
    this.offers = this.offers.filter(({ group }) => group.endtime > now);
    // another one in its place would look like it
    if (this.isOpen && !this.offers.some(({ tpl }) => tpl.id === this.shownId))
      this.closeWithAbove(StrTools.toStr(OVER_TEXT));
    const ends = this.offers.map(({ group }) => group.endtime);
    if (ends.length) {
      // The entrance counts down to the first offer in the order. That needn't be the soonest to
      // end, as partly bought ones stand last, so the clock below takes the minimum instead.
      this.entranceTimer.start(ends[0]!);
      // The difference is in seconds and the clock takes milliseconds: an offer that ends in 90
      // seconds brings this back after 90000.
      clock.once((Math.min(...ends) - now) * 1000, this, this.dropExpired);
      this.redraw();
    } else {
      this.entranceTimer.stop();
      // A time of 0 empties the labels.
      this.showOnEntrances(0);
      this.closeMe();
    }
    // Needed also when no offer is left, as this then takes the button away and turns the dots
    // off.
    this.checkEntrance();
  }

  // ---- its buttons ----

  private get isAvailable(): boolean {
    return this.offers.length > 0 && SysRef.funcopenManager.sysAvailable(FunID.HIT_RWD);
  }

  private checkEntrance(): void {
    const { isAvailable } = this;
    SysRef.actEntranceManager.setBtnState(BUTTON, isAvailable, this);
    SysRef.huntHeadManager.renderIcon();
    if (!isAvailable) this.lightDots(false);
    else if (!this.hasLitDots) {
      this.hasLitDots = true;
      this.lightDots(true);
    }
  }

  private lightDots(on: boolean): void {
    for (const dot of DOTS) RDBinder.sendTip(this, dot, on);
  }

  private showOnEntrances(ms: number): void {
    for (const screen of [SysRef.actEntranceManager, SysRef.huntHeadManager]) {
      // A screen that isn't loaded has no label and is skipped.
      const label = screen?.uiLoader?.view?.labTimeHitRwd;
      if (label) label.text = ms > 0 ? TimerServer.formatByMiniSec(FORMAT, ms, true) : '';
    }
  }

  // ---- opening ----

  override beforeOpen(): boolean {
    return PfApi.getMe().canPay() && !LaunchConfig.isAudit && this.isAvailable;
  }

  // ---- what it shows ----

  private get tab(): number {
    // A shownId that is not among the tabs gives -1, which becomes 0, the first tab.
    return Math.max(
      0,
      this.tabs.findIndex((offer) => idOf(offer) === this.shownId),
    );
  }

  override initPanel(): void {
    const { listTab, listGroup, btnLast, btnNext } = this.view;
    // drawTabs sets the selected index itself; comparing with the current tab keeps that from
    // starting another redraw.
    listTab.selectHandler = (tab) => tab !== this.tab && this.turnTo(tab);
    btnLast.on('tap', this, () => this.turnTo(this.tab - 1));
    btnNext.on('tap', this, () => this.turnTo(this.tab + 1));
    listGroup.selectEnable = true;
    listGroup.selectHandler = (grade) => {
      if (grade < 0 || grade === this.grade) return;
      this.grade = grade;
      this.redraw();
    };
  }

  private turnTo(tab: number): void {
    // A step past either end finds no tab and keeps the shown offer: from tab 0, going back asks
    // for -1.
    this.shownId = this.tabs[tab]?.tpl.id ?? this.shownId;
    this.redraw();
  }

  override draw(): void {
    // Must come before `tab` is read, since that getter searches these tabs. At least one offer is
    // needed here: beforeOpen refuses without any, and dropExpired closes the panel when none is
    // left.
    this.tabs = inPlace(this.tabs.map(idOf), this.offers, idOf);
    const { view, tabs, tab } = this;
    const { tpl, group } = tabs[tab]!;
    // If `tab` fell back to 0, this makes that offer the shown one, so it is followed by id from
    // now on.
    this.shownId = tpl.id;
    this.viewed.add(tpl.id);
    // Offers may differ in their number of grades: grade 2, carried over to an offer with two
    // grades, goes back to 0.
    if (this.grade >= group.infos.length) this.grade = 0;
    const { grade } = this;

    view.labName.text = tpl.name;
    view.labDesc.text = tpl.desc;
    view.labPercent.text = `+${tpl.percent[grade]}%`;
    view.boxPay.dataSource = { tpl, selgroup: grade, hasGet: group.infos[grade]?.isbuy ?? false };
    view.imgGroup.visible = view.listGroup.visible = group.infos.length > 1;
    view.listGroup.array = tpl.group.map((label, i) => ({ btn: { label, selected: i === grade } }));
    view.listGroup.selectedIndex = grade;
    view.imgGroup.width = view.listGroup.width + 2 * view.listGroup.spaceX;
    this.panelTimer.start(group.endtime);
    this.drawTabs();
  }

  private drawTabs(): void {
    const { view, tabs, tab } = this;
    const isNew = ({ tpl }: Offer) => !this.viewed.has(tpl.id);
    view.listTab.array = tabs.map((offer) => ({ tip: { visible: isNew(offer) } }));
    view.listTab.selectedIndex = tab;
    view.listTab.scrollTo(tab);
    view.listTab.visible = view.btnLast.visible = view.btnNext.visible = tabs.length > 1;
    view.btnLast.disabled = tab === 0;
    view.btnNext.disabled = tab === tabs.length - 1;
    // Each arrow's tip stands for the unseen offers on its side: at tab 2 these are tabs 0 and 1
    // for the one, and those from 3 on for the other.
    view.imgTipLast.visible = tabs.slice(0, tab).some(isNew);
    view.imgTipNext.visible = tabs.slice(tab + 1).some(isNew);
  }

  override afterOpen(): void {
    // who was quicker has seen it
    this.popup.check();
    this.lightDots(false);
  }

  override afterClose(): void {
    this.panelTimer.stop();
    // With no tabs and a shownId of 0, the next opening starts at the first tab, unless a message
    // picks another offer before that.
    this.tabs = [];
    this.shownId = 0;
    this.grade = 0;
  }
}
