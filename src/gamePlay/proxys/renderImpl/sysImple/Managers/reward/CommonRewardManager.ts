/*
 * Keeps the latest state of one reward track and turns it into the panel and the answer to whether
 * something can be claimed. A server message goes through takeState, which stores the state, has
 * the dots checked and then redraws. Levels are worked out from state and points on each read, so
 * no derived copy can fall behind. Subclasses change the track's type, its sale rule and the dots
 * to refresh.
 */
import type { pbWarHornfo, pbWarHornfos } from '#game/kyr/netconnection/command';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { zhanling2UI } from '#ui/zhanling2UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { CoinType } from '../shop/CoinType.ts';
import { RewardBuy } from './RewardBuy.ts';
import { RewardCmd } from './RewardCmd.ts';
import { LAST_SECONDS, RewardType } from './RewardType.ts';
import { isClaimable, isComplete, levelsOf, rowsOfTrack, type TrackLevel } from './trackRules.ts';
import { pointsOf, ResetCountdown, showActivation, showLevels } from './trackView.ts';

/** The panel of a single track, which its mode opens. As it stands, it is that of the division matches. */
export class CommonRewardManager extends ManagerBase<zhanling2UI> {
  private state?: pbWarHornfo;
  private countdown!: ResetCountdown;

  constructor() {
    super(zhanling2UI, { free: true, single: false, forToday: true });
  }

  get rewardType(): number {
    return RewardType.DUAN_COMPETITION;
  }

  /** Its points are for sale only in the last days. */
  get isCoinType(): boolean {
    return false;
  }

  /** Asks its mode to look at its dots again. */
  refreshTip(): void {
    SysRef.duanCompetitionHallMan.checkTips();
  }

  /** Whether there is something to claim. */
  checkTip(): boolean {
    return this.levels.some(isClaimable);
  }

  override initManager(): void {
    this.listen(RewardCmd.MSG_INFO, this.takeState);
    this.listen(UINotice.UPDATE_WEALTH, ({ type }) => {
      // Points are a currency and can change without a new state. Other currencies are ignored,
      // and before the first state there are no levels to check.
      if (!this.state || type !== rowsOfTrack(this.rewardType)[0]?.resType) return;
      this.refreshTip();
      this.redraw();
    });
  }

  private takeState({ info }: pbWarHornfos): void {
    const state = info.find(({ type }) => type === this.rewardType);
    // A message without this track leaves the stored state as it is.
    if (!state) return;
    this.state = state;
    this.refreshTip();
    this.drawInPlace();
  }

  /**
   * Empty until the first state arrives, so checkTip is false and the panel draws its empty look.
   */
  private get levels(): TrackLevel[] {
    return this.state ? levelsOf(this.state, pointsOf(this.rewardType)) : [];
  }

  private get pointsItem(): number {
    return this.getGpV(RewardType.getScoreItemIdByType(this.rewardType));
  }

  override initPanel(): void {
    const { labTimeStr, labTickAct, btnIntro, btnAct, btnBuy } = this.view;
    this.countdown = new ResetCountdown(labTimeStr, labTickAct, (left) => {
      // Only a coin track is limited by time: with a limit of 100, the button is hidden at 101
      // left and shown at 100.
      if (this.isCoinType) btnBuy.visible = this.sellsPoints && left <= this.getGpV(LAST_SECONDS);
    });
    btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(RewardType.getIntroIdByType(this.rewardType)));
    btnAct.on('tap', this, () => RewardBuy.getMe().showMe(this.levels[0]));
    btnBuy.on('tap', this, () => SysRef.rewardManager.buyPoints(this.levels[0]?.tpl, this.pointsItem));
  }

  private get sellsPoints(): boolean {
    // False as well while there are no levels.
    return Boolean(this.levels[0]?.tpl.buyResPrice);
  }

  override draw(): void {
    const { view, levels } = this;
    const head = levels[0]?.tpl;
    view.imgBG.resID = head?.bg || '';
    view.labScoreName.text = head?.name ?? '';
    view.imgScore.resID = CoinType.getItemIcon(this.pointsItem);
    view.labScore.text = String(pointsOf(this.rewardType));
    // For a coin track the countdown's callback decides this again by the time left, so the
    // countdown is shown after it.
    view.btnBuy.visible = this.sellsPoints;
    view.btnBuy.gray = isComplete(levels, this.getGpV);
    view.boxEmpty.visible = !head;
    showActivation(view.btnAct, levels[0]);
    showLevels(view.listTask, levels, this);
    this.countdown.show(this.state);
  }

  reqAll(): void {
    SysRef.rewardManager.claim(this.levels);
  }
}
