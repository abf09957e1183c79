/*
 * Holds the latest state of each track in one map and draws the selected tab from it. Levels
 * aren't stored: they are built on demand from the state, the table's rows and the player's
 * points. Claims and purchases leave as requests, and the message that answers a claim replaces
 * the map, redraws the window and rechecks the dots. What concerns only the optional track is
 * passed on to its own object, while claims, purchases and activation first ask whether its group
 * is locked in.
 */
import type { pbWarHornfo, pbWarHornfos } from '#game/kyr/netconnection/command';
import { HTMLColor } from '#game/kyr/render/sysTools/HTMLColor';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { zhanlingUI } from '#ui/zhanlingUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { getCoinByRechargeId } from '../recharge/tiers.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { type Gift, OptionalTrack } from './OptionalTrack.ts';
import { RewardBuy } from './RewardBuy.ts';
import { RewardCmd } from './RewardCmd.ts';
import type { RewardTpl } from './RewardTpl.ts';
import { LAST_SECONDS, RewardType } from './RewardType.ts';
import { isClaimable, isComplete, levelsOf, pointsSold, rowsOfTrack, type TrackLevel } from './trackRules.ts';
import { TRACK_TABS } from './trackTabs.ts';
import { pointsOf, ResetCountdown, showActivation, showLevels } from './trackView.ts';

const CITY_BUTTON = 5;
const LEV = 10;
const Text = { TOO_FEW_DIAMONDS: 691, LOCK_FIRST: 2107, COMPLETE: 1995 };

/** The window of six reward tracks. It also keeps how all other tracks stand, and claims and buys for their panels. */
export class RewardManager extends ManagerBase<zhanlingUI> {
  readonly getCoinByRechargeId = getCoinByRechargeId;

  /**
   * By type of track. The whole map is replaced with each message, so a track that the message
   * leaves out is no longer offered.
   */
  private states = new Map<number, pbWarHornfo>();
  private readonly optional = new OptionalTrack(this);
  /** The tab. */
  declare protected errand?: number;
  private countdown!: ResetCountdown;

  constructor() {
    super(zhanlingUI, { free: true, forToday: true });
  }

  override initManager(): void {
    this.optional.setUp();
    this.listen(RewardCmd.MSG_INFO, this.takeStates);
    this.listen(RewardCmd.REQ_BUY, ({ nRet }) => SendMsgTools.msgByOper(RewardCmd.REQ_BUY, nRet));
    // Points are counted in a currency, so a change of wealth can reach new levels without any
    // message about the tracks. Currencies that no running track of the tabs counts are ignored.
    this.listen(UINotice.UPDATE_WEALTH, ({ type: coin }) => {
      if (!TRACK_TABS.some(({ type }) => this.states.has(type) && rowsOfTrack(type)[0]?.resType === coin)) return;
      this.redraw();
      this.checkTip();
    });
    this.listen([UINotice.PLAYER_LEVEL_CHANGE, UINotice.MASTER_BASE_ATTRI_CHANGE, Session.ENTERED], this.checkTip);
    for (const { type, dot } of TRACK_TABS) {
      // The optional tab's own dot is also lit by the event's tasks, so its claimable rewards get
      // a separate dot, which is linked to the tab's dot after the loop.
      const own = type === RewardType.SELF_SELECT ? RDType.REWARD_OPTIONAL_REWARD : dot;
      RDBinder.watch(this, own, () => isOfAge() && this.isOffered(type) && this.levelsOf(type).some(isClaimable));
      RDBinder.lightAlso(dot, RDType.REWARD);
    }
    RDBinder.lightAlso(RDType.REWARD_OPTIONAL_REWARD, RDType.REWARD_OPTIONAL);
  }

  private takeStates({ info }: pbWarHornfos): void {
    // The map must be replaced first, because the lock, the drawing and the dots below all read
    // it.
    this.states = new Map(info.map((state) => [state.type, state]));
    this.optional.followLock();
    this.drawInPlace();
    this.checkTip();
  }

  checkTip(): void {
    SysRef.actEntranceManager.setBtnState(CITY_BUTTON, isOfAge(), this);
    RDBinder.recheck(this);
  }

  // ---- for the panels of all tracks ----

  stateOf(type: number): pbWarHornfo | undefined {
    return this.states.get(type);
  }

  /** Whether the paid part was bought. */
  isLock(type: number): boolean {
    return Boolean(this.stateOf(type)?.npay);
  }

  /** The levels of a track as they stand. An event's track is given its day as `score`. */
  levelsOf(type: number, score = pointsOf(type)): TrackLevel[] {
    // Without a state the result is empty, which callers take as a track that isn't running.
    const state = this.stateOf(type);
    return state ? levelsOf(state, score) : [];
  }

  /** Claims what is due among the levels of one track. */
  claim(levels: readonly TrackLevel[]): void {
    // `order` is the bit of a level in the logs of claims. A level goes in once even if both its
    // free and its paid rewards are due, and nothing is sent when the list is empty. All levels
    // must be of one track, as the type is taken from the first.
    const order = levels.filter(isClaimable).map(({ tpl }) => tpl.order);
    if (order.length) this.request(RewardCmd.REQ_ALL, { type: levels[0]!.tpl.type, order }, RewardCmd.MSG_INFO);
  }

  /** Offers points for diamonds, at the price of a track's first level. */
  buyPoints(first: RewardTpl | undefined, pointsItem: number): void {
    // A price of 0 means that the track sells no points.
    if (!first?.buyResPrice) return;
    const isShort = CoinType.getCoinNum(CoinType.YB) < first.buyResPrice;
    const isFull = isComplete(this.levelsOf(first.type), this.getGpV);
    // A complete track outweighs a lack of diamonds, so the player isn't told to get diamonds for
    // points that would bring nothing.
    const obstacle = isFull ? Text.COMPLETE : isShort && Text.TOO_FEW_DIAMONDS;
    if (obstacle) {
      SendMsgTools.msgByID(obstacle);
      return;
    }
    const { name = '' } = ItemTpl.get(pointsItem) ?? {};
    // The runs at positions 1 and 3, the price and the number of points, are gold and the others
    // white. A price of 50 at a rate of 20000 sells 20000 * 50 / 10000 = 100 points.
    const question = ['是否花费', first.buyResPrice, '钻石购买', pointsSold(first), name].map((run, at) =>
      StrTools.getHtmlStr(String(run), at % 2 ? HTMLColor.NORMAL_GOLD : HTMLColor.NORMAL_LIGHT_WHITE, 24),
    );
    MessageBox.showMsg(question.join(''), () => this.request(RewardCmd.REQ_BUY, { nType: first.type }));
  }

  // ---- opening ----

  /** Gives whether it opened. A track that isn't one of its tabs opens the first. */
  openMeByType(type: number): boolean {
    // An unknown type gives -1, skips the test of the offer and opens tab 0. A known tab that
    // isn't offered gives false and opens nothing.
    const tab = TRACK_TABS.findIndex((one) => one.type === type);
    return (tab < 0 || this.isOffered(type)) && this.comeFor(Math.max(0, tab));
  }

  private isOffered(type: number): boolean {
    const funId = rowsOfTrack(type)[0]?.funId;
    // A track needs a state and, if its first row names a function, that function must be
    // available. A `funId` of 0 asks for nothing.
    return this.states.has(type) && (!funId || SysRef.funcopenManager.sysAvailable(funId));
  }

  override initPanel(): void {
    const { view } = this;
    for (const { image, dot } of TRACK_TABS) RDBinder.bindRD(view[image], dot);
    // Runs with each tick, with the seconds left. Points of an ordinary track are sold only near
    // its reset, and only if its first level has a price; the optional track's button stays
    // visible.
    this.countdown = new ResetCountdown(view.labTimeStr, view.labTime, (left) => {
      const isSold = Boolean(this.first?.tpl.buyResPrice) && left <= this.getGpV(LAST_SECONDS);
      view.btnBuy.visible = this.showsOptional || isSold;
    });
    view.tabReward.on('change', this, this.redraw);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.tab.intro));
    view.btnGo.on('tap', this, () => this.tab.go?.());
    view.btnAct.on('tap', this, () => this.isSettled() && RewardBuy.getMe().showMe(this.first));
    view.btnBuy.on('tap', this, this.offerPoints);
    this.optional.initPanel();
  }

  override preOpen(): void {
    // Without an errand the window starts on the first tab.
    this.view.tabReward.selectedIndex = this.errand ?? 0;
  }

  override afterOpen(): void {
    if (this.errand !== undefined) this.view.tabReward.selectedIndex = this.errand;
    this.checkTip();
  }

  // ---- the selected track ----

  private get tab() {
    // Falls back to the first tab when the selected position has none, or when the optional track
    // has no state.
    const tab = TRACK_TABS[this.view.tabReward.selectedIndex] ?? TRACK_TABS[0];
    return tab.type === RewardType.SELF_SELECT && !this.states.has(tab.type) ? TRACK_TABS[0] : tab;
  }

  private get showsOptional(): boolean {
    return this.tab.type === RewardType.SELF_SELECT;
  }

  private get first(): TrackLevel | undefined {
    return this.levelsOf(this.tab.type)[0];
  }

  override draw(): void {
    const { view, showsOptional, optional } = this;
    TRACK_TABS.forEach(({ type }, at) => {
      // The first tab stays visible even without a state, since it is what the others fall back
      // to.
      view.tabReward.items[at]!.visible = at === 0 || this.isOffered(type);
    });
    view.tabReward.changeLabels();
    const { type, scoreItem, go } = this.tab;
    const levels = showsOptional ? optional.levels : this.levelsOf(type);
    const head = levels[0]?.tpl;
    view.imgBg.resID = head?.bg || '';
    view.labScoreName.text = head?.name ?? '';
    view.labScoreName.color = type === RewardType.DAILY_REWARD ? '#c4ffda' : '#fdf5c4';
    view.imgScore.resID = CoinType.getItemIcon(this.getGpV(scoreItem));
    view.labScore.text = String(pointsOf(type));
    view.btnGo.visible = go !== undefined;
    // For an ordinary track this hides the button until a tick of the countdown finds that points
    // are for sale. It therefore has to come before the countdown is started below.
    view.btnBuy.visible = showsOptional;
    // Gray only shows it: offerPoints tests the lock and the completeness again and answers with a
    // message.
    view.btnBuy.gray = isComplete(levels, this.getGpV) || (showsOptional && !optional.isLocked);
    view.boxEmpty.visible = !head;
    showActivation(view.btnAct, levels[0]);
    optional.draw(showsOptional);
    showLevels(view.listTask, levels, this, showsOptional && !optional.hasChoice);
    // For other tracks `undefined` makes the countdown take the reset time of the state.
    this.countdown.show(this.stateOf(type), showsOptional ? optional.endTime : undefined);
  }

  /** Nothing of the optional track is claimed or bought before its group is locked in. */
  private isSettled(): boolean {
    // Goes by the selected tab. The other tracks have no group to lock and pass at once.
    if (!this.showsOptional || this.optional.isLocked) return true;
    SendMsgTools.msgByID(Text.LOCK_FIRST);
    return false;
  }

  reqAll(type: number): void {
    // A tap on any reward claims all that is due on the track, not just that level.
    if (this.isSettled()) this.claim(this.levelsOf(type));
  }

  private offerPoints(): void {
    if (this.isSettled()) this.buyPoints(this.first?.tpl, this.getGpV(this.tab.scoreItem));
  }

  giftshow(): void {
    this.optional.offerGifts();
  }

  setChooseGift(gift: Gift): void {
    this.optional.choose(gift);
  }
}

const isOfAge = () => MyLogicData.getLevel() >= LEV;
