import type { TableItem } from '#game/resource/pattern/itemLists';
import { SysRef } from '../../SysRef.ts';
import { ActivityCmd } from '../activity/ActivityCmd.ts';
import { PlanTaskType } from '../activity/plan/planRules.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { nameOf } from '../shop/money.ts';
import { RewardCmd } from './RewardCmd.ts';
import type { RewardManager } from './RewardManager.ts';
import { RewardOPTip } from './RewardOPTip.ts';
import { RewardType } from './RewardType.ts';
import { levelsOf, rowsOfTrack, type TrackLevel } from './trackRules.ts';
import { pointsOf } from './trackView.ts';

const TYPE = RewardType.SELF_SELECT;
/** What the sub-tabs after the first show. */
const TASKS = [undefined, PlanTaskType.DAILY, PlanTaskType.WEEKLY];
/** Of the header, and the room that the sub-tabs take above it. */
const TOP = 192;
const SUB_TABS = 72;

/** The item that stands for a group of the optional track: the first of what buying it gives. */
export interface Gift extends TableItem {
  group: number;
}

/** The tab of the track whose rewards the player chooses: he looks at the groups, locks one in, and climbs it by tasks. */
export class OptionalTrack {
  private readonly window: RewardManager;
  private tasks!: RewardOPTip;
  /** The group that is shown; 0 for none. */
  private chosen = 0;
  /** The one that is locked in, as the server has told it last. */
  private locked = 0;

  constructor(window: RewardManager) {
    this.window = window;
  }

  setUp(): void {
    const { window } = this;
    this.tasks = new RewardOPTip().setUp();
    window.listen([ActivityCmd.PROGRESS, ActivityCmd.RECORD], ({ activeID }) => {
      if (activeID === FunID.OPTIONAL_WARORDER && window.isOpen && window.view.tabType.visible) window.redraw();
    });
  }

  private get state() {
    return this.window.stateOf(TYPE);
  }

  get isLocked(): boolean {
    return Boolean(this.state?.group);
  }

  get hasChoice(): boolean {
    return this.gifts.some(({ group }) => group === this.chosen);
  }

  get endTime(): number | undefined {
    return SysRef.activityManager.getActivityInfoByID(FunID.OPTIONAL_WARORDER)?.endTime || undefined;
  }

  /** Those of the chosen group. Until there is one, the first group lends its thresholds. */
  get levels(): TrackLevel[] {
    const { state } = this;
    return state ? levelsOf({ ...state, group: this.hasChoice ? this.chosen : 1 }, pointsOf(TYPE)) : [];
  }

  private get gifts(): Gift[] {
    return rowsOfTrack(TYPE)
      .filter(({ grade }) => grade === this.state?.step)
      .filter(({ rechargeid, actRwd }, at, rows) => rechargeid !== rows[at - 1]?.rechargeid && actRwd.length > 0)
      .map(({ actRwd, group }) => ({ ...actRwd[0]!, group }));
  }

  // ---- choosing ----

  /** What he looks at stays while other tracks, or his points, are told. */
  followLock(): void {
    const { group = 0 } = this.state ?? {};
    if (group !== this.locked) this.chosen = this.locked = group;
    if (group) SysRef.rewardChooseGift.closeMe();
  }

  offerGifts(): void {
    const { gifts } = this;
    if (this.isLocked || !gifts.length) return;
    const index = gifts.findIndex(({ group }) => group === this.chosen);
    SysRef.rewardChooseGift.openWithInfo(gifts, index);
  }

  choose({ group }: Gift): void {
    if (this.isLocked) return;
    this.chosen = group;
    this.window.redraw();
  }

  /** For as long as the track runs. */
  private lockIn(): void {
    const { window, gifts, chosen } = this;
    const gift = gifts.find(({ group }) => group === chosen);
    if (!gift) this.offerGifts();
    else
      MessageBox.showMsg(`锁定「${nameOf(gift.dwBaseId)}」后，本期无法再更换，是否锁定？`, () =>
        window.request(RewardCmd.Lock_Gift, { group: chosen, type: TYPE }),
      );
  }

  // ---- its controls in the window ----

  initPanel(): void {
    const { window } = this;
    const { view } = window;
    RDBinder.bindRD(view.imgTipOpionalReward, RDType.REWARD_OPTIONAL_REWARD);
    RDBinder.bindRD(view.imgTipOpionalTaskDay, RDType.REWARD_OPTIONAL_TASK_DAY);
    RDBinder.bindRD(view.imgTipOpionalTaskWeek, RDType.REWARD_OPTIONAL_TASK_WEEK);
    view.tabType.selectedIndex = 0;
    view.tabType.on('change', window, window.redraw);
    view.Lock.on('tap', this, this.lockIn);
    for (const button of [view.btnChoose, view.btnChange]) button.on('tap', this, this.offerGifts);
  }

  /** Puts them in, or takes them away for another track. */
  draw(shown: boolean): void {
    const { view } = this.window;
    const isChoosing = shown && !this.isLocked;
    const kind = shown ? TASKS[view.tabType.selectedIndex] : undefined;
    view.tabType.visible = shown;
    view.btnChoose.visible = shown;
    view.btnChange.visible = isChoosing;
    view.Lock.visible = isChoosing;
    view.Lock.gray = !this.chosen;
    view.btnAct.visible = !isChoosing;
    view.boxTrack.top = TOP + (shown ? SUB_TABS : 0);
    view.boxTrack.visible = !kind;
    view.listTask1.visible = Boolean(kind);
    if (shown) view.itemGift.dataSource = this.gifts.find(({ group }) => group === this.chosen);
    // once nothing is left to choose, a tap says what it is
    view.itemGift.mouseEnabled = this.isLocked;
    if (kind) view.listTask1.array = this.tasks.tasksOf(kind);
  }
}
