/*
 * Shows a reward track whose levels are worked out from the server's record of it and the current
 * day of the event. RewardCmd.MSG_INFO brings the records, of which the one with this manager's
 * rewardType is kept. The red dot, the panel, the purchase and the claim derive their levels from
 * it afresh, so no list of levels has to be kept up to date.
 */
import { taqing2UI } from '#ui/taqing2UI';
import { SysRef } from '../../../SysRef.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { genType } from '../../redDot/RDType.ts';
import { RewardBuy } from '../../reward/RewardBuy.ts';
import { RewardCmd } from '../../reward/RewardCmd.ts';
import { RewardType } from '../../reward/RewardType.ts';
import { isClaimable, levelsOf, type TrackLevel, type TrackState } from '../../reward/trackRules.ts';
import { showActivation, showLevels } from '../../reward/trackView.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';

const HELP = 1634;

/** The reward track of an event: each of its days opens a level. */
export class ActivityRewardManager extends ActivityImpl<taqing2UI> {
  private track?: TrackState;

  constructor(
    id: number,
    frame: ActFrameManager,
    readonly rewardType: number = RewardType.LABOUR,
    readonly introId = HELP,
  ) {
    super(taqing2UI, id, frame);
  }

  override initManager(): void {
    this.listen(RewardCmd.MSG_INFO, ({ info }) => {
      // A message without this type leaves the last known track in place instead of emptying the
      // panel.
      this.track = info.find(({ type }) => type === this.rewardType) ?? this.track;
      this.refreshTip();
      this.drawInPlace();
    });
  }

  private get day(): number {
    // An nDay of 0 is day 1, both in the label and for levelsOf.
    return this.info.nDay + 1;
  }

  private get levels(): TrackLevel[] {
    // Empty until the first message has come, which also keeps the dot off.
    return this.track ? levelsOf(this.track, this.day) : [];
  }

  override get rdType(): readonly number[] {
    return [genType(this.actType, 0)];
  }

  override checkTip(): boolean {
    return this.levels.some(isClaimable);
  }

  override initPanel(): void {
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(this.introId));
    this.view.btnAct.on('tap', this, () => RewardBuy.getMe().showMe(this.levels[0]));
  }

  override renderPanel(): void {
    const { view, levels } = this;
    this.renderBanner(view);
    view.labScore.text = this.day;
    showActivation(view.btnAct, levels[0]);
    showLevels(view.listTask, levels, this);
  }

  reqAll(): void {
    // Passes on the whole list, including levels that can't be claimed.
    SysRef.rewardManager.claim(this.levels);
  }
}
