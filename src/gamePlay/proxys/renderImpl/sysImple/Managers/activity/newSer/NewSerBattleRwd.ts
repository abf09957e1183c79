import { BitTools } from '#game/kyr/render/sysTools/BitTools';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { kaifuhuodongzi6UI } from '#ui/kaifuhuodongzi6UI';
import { FunID } from '../../funcOpen/FunID.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { claimRow } from '../sendActOperate.ts';
import { EXCHANGES, isWaiting, type Threshold, type ThresholdRow, thresholdsOf } from './thresholds.ts';

const Text = { NOTHING_TO_CLAIM: 1261, BEST_DAMAGE: 1603 };

/** The list of what a value brings, such as the best damage of the day. Whoever opens it opens it again when his record changes. */
export class NewSerBattleRwd extends ManagerBase<kaifuhuodongzi6UI> {
  /** The event whose rewards it shows. */
  funId = 0;
  private thresholds: readonly Threshold[] = [];
  private score = 0;
  private titleId = Text.BEST_DAMAGE;

  constructor() {
    super(kaifuhuodongzi6UI, { free: true, forToday: true });
  }

  /** A row was claimed if the bit of its place, from 1, is set, or if `claimedList` says so. */
  open(
    rows: readonly ThresholdRow[],
    awardedBit = 0,
    maxDamage = 0,
    activityId: number = FunID.NEWSER_BATTLE,
    claimedList: readonly (number | boolean)[] = [],
    titleStringId = Text.BEST_DAMAGE,
  ): void {
    const isClaimed = (place: number) => Boolean(BitTools.getBit(awardedBit >>> 0, place) || claimedList[place - 1]);
    this.thresholds = thresholdsOf(rows, maxDamage, isClaimed);
    this.score = maxDamage;
    this.funId = activityId;
    this.titleId = titleStringId;
    if (this.isOpen) this.redraw();
    else this.openMe();
  }

  /** Whether its rows are those of this event: then they have to follow its record, also before the view is there. */
  isFor(activityId: number): boolean {
    return this.isOpenOrComing && this.funId === activityId;
  }

  override initPanel(): void {
    this.view.btnDropAll.on('tap', this, this.claimAll);
  }

  override preOpen(): void {
    this.view.listTask.scrollTo(0);
  }

  override draw(): void {
    const { labTitle, labVal, listTask, btnDropAll, imgAutoTip } = this.view;
    labTitle.text = StrTools.toStr(this.titleId);
    labVal.text = this.score;
    listTask.array = this.thresholds;
    imgAutoTip.visible = this.thresholds.some(isWaiting);
    btnDropAll.gray = !imgAutoTip.visible;
  }

  /** The last that waits is named, and those before it come with it. */
  private claimAll(): void {
    const last = this.thresholds.findLastIndex(isWaiting);
    const row = this.thresholds[last]?.tpl;
    if (!row) SendMsgTools.msgByID(Text.NOTHING_TO_CLAIM);
    else claimRow({ actID: this.funId, subType: EXCHANGES.includes(this.funId) ? (row.subType ?? 0) : last + 1 });
  }
}
