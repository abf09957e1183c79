/*
 * Keeps the last state the server told, turns it into reward rows through rewardsOf, and shows
 * them with a purchase button and a countdown. A server message replaces the state, and between
 * messages a loop and the countdown put changed copies in its place. Each of these changes ends in
 * changed, which settles whether the activity is open, then refreshes the tip and redraws. Claims
 * and the hero reset only send requests, so their effect shows once a new state comes in.
 */
import { clock } from '#engine';
import type { pbHundredLotterInfo } from '#game/kyr/netconnection/command';
import { DAY, HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { huodongzi99UI } from '#ui/huodongzi99UI';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { EconomySrv } from '../../recharge/EconomySrv.ts';
import { RechargeCoinIcon } from '../../recharge/RechargeCoinIcon.ts';
import { RDType } from '../../redDot/RDType.ts';
import { ActTool } from '../ActTool.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { Countdown } from '../base/Countdown.ts';
import { HundredCmd, HundredType } from './HundredCmd.ts';
import { activationTier, byState, type HundredState, Received, rewardsOf } from './hundredRules.ts';

const Text = { INTRO: 1263, CLAIM_ALL: 1364 };

/**
 * Stands in until the first message, so that the getters and the panel can work at once: nothing
 * is active, nothing is claimed, and both kinds are in round 1.
 */
const UNTOLD: HundredState = { isalive: false, round: 1, round2: 1, daycount: 0, olminute: 0, heros: [], gets: [] };

/**
 * Picks the two largest units that matter. 5,400,000 ms is an hour and a half, so it takes the
 * hours and minutes; exactly one day still counts as hours, since the comparison is strict.
 */
function timeLeft(ms: number): string {
  const format = ms > DAY * 1000 ? '[day]天[hh]小时' : ms > HOUR * 1000 ? '[hh]小时[mm]分钟' : '[mm]分钟[ss]秒';
  return TimerServer.formatByMiniSec(format, ms, true);
}

/** Bought once, it gives its draws by the day and by the minute. It has no record: the player's level opens it. */
export class HundredManager extends ActivityImpl<huodongzi99UI> {
  private told = UNTOLD;
  /**
   * In server seconds. Together with the olminute of the same message it is the base from which
   * countMinutes reckons, so the two must be set together.
   */
  private toldAt = 0;
  private endTime = 0;
  private readonly countdown = new Countdown((ms) => this.showTime(ms));

  constructor(id: number, frame: ActFrameManager) {
    super(huodongzi99UI, id, frame);
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(HundredCmd.EIGHTEEN_GOODMANNERS, this.takeState);
    this.listen(UINotice.MASTER_LEVEL_CHANGE, this.changed);
    this.listen(Session.OFF_LINE, () => clock.cancel(this, this.countMinutes));
  }

  private takeState(message: pbHundredLotterInfo): void {
    this.told = message;
    this.toldAt = serverTime();
    this.endTime = Number(message.endTime);
    // The told minutes go along as a fixed argument. The loop must not read them from told, which
    // it overwrites itself.
    if (message.isalive) clock.loop(MINUTE * 1000, this, this.countMinutes, message.olminute);
    else clock.cancel(this, this.countMinutes);
    this.changed();
  }

  /** The server only tells the minutes with its other news. A page that sleeps for a while misses some calls, but no minute. */
  private countMinutes(before: number): void {
    const isalive = serverTime() < this.endTime;
    // Reckoned anew from the base on each call, not added up: with 12 minutes told and 185 seconds
    // gone it gives 12 + 3 = 15, however many calls were missed.
    const olminute = before + Math.floor((serverTime() - this.toldAt) / MINUTE);
    this.told = { ...this.told, isalive, olminute };
    if (!isalive) clock.cancel(this, this.countMinutes);
    this.changed();
  }

  private changed(): void {
    // Without a control row the needed level is Infinity, so the activity stays closed.
    const open = MyLogicData.getLevel() >= (ActTool.getControlTpl(this.actType)?.level ?? Infinity);
    // The icon is rendered again only when the activity opens or closes, as this also runs each
    // minute.
    if (open !== this.open) {
      this.open = open;
      SysRef.huntHeadManager.renderIcon();
    }
    this.refreshTip();
    this.redraw();
  }

  override get rdType(): readonly number[] {
    return [RDType.genType(this.actType, 0, 1)];
  }

  override checkTip(): boolean {
    return rewardsOf(this.told, HundredType.DRAWS).some(({ received }) => received === Received.DUE);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.btnBuyHero.label = StrTools.toStr(Text.CLAIM_ALL);
    view.tabBnt.on('change', this, this.redraw);
    view.Intro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.INTRO));
    view.buyBnt.on('tap', this, () => EconomySrv.rechargeGoods(activationTier()));
    view.btnBuyHero.on('tap', this, () => this.claim(HundredType.HEROES));
    view.btnHeroGet.on('tap', this, () => SysRef.openMe('summonMain'));
    view.btnReset.on('tap', this, () => this.request(HundredCmd.REQ_HERO_RESET));
  }

  override preOpen(): void {
    this.view.tabBnt.selectedIndex = 0;
  }

  override renderPanel(): void {
    const { view, told } = this;
    const heroes = rewardsOf(told, HundredType.HEROES);
    const tier = activationTier();
    this.renderBanner(view);
    view.hundredBox.visible = view.tabBnt.selectedIndex === 0;
    view.list1.array = rewardsOf(told, HundredType.DRAWS).sort(byState);
    // Must be read before the sort below, which reorders this same array. Here the last element is
    // still the last row of the table; afterwards it would be whichever reward sorts last.
    view.btnReset.visible = heroes.at(-1)?.received === Received.CLAIMED;
    view.listRwds.array = heroes.sort(byState);
    view.buyBnt.visible = !told.isalive && tier > 0;
    if (view.buyBnt.visible) RechargeCoinIcon.of(view.buyBnt).giftID = tier;
    this.renderTime();
  }

  override renderTime(): void {
    if (this.told.isalive) this.countdown.start(this.endTime);
    else this.showTime(0);
  }

  private showTime(ms: number): void {
    const { labTimeStr, labTickAct } = this.view;
    labTimeStr.visible = ms > 0;
    labTickAct.state = true;
    labTickAct.text = ms > 0 ? timeLeft(ms) : '';
    // At zero the state is marked as over before the redraw. That redraw comes back here through
    // renderTime with 0, and the cleared isalive is what ends the circle.
    if (ms > 0 || !this.told.isalive) return;
    this.told = { ...this.told, isalive: false };
    this.changed();
  }

  override afterClose(): void {
    this.countdown.stop();
  }

  // ---- what it sends ----

  claim(type: number): void {
    this.request(HundredCmd.EIGHTEEN_GOODMANNERS_RECEIVE, { id: type });
  }
}
