/*
 * Shows what two gatherers have brought in since their last claims and sends new claims. takeInfo
 * stores the claim times; elapsed turns them into seconds, from which draw gets the amounts and
 * isDue decides on the red dot. The dot follows the normal gatherer alone. While the panel is open
 * a ticker redraws it, so the amounts can grow without a new message.
 */
import { clock } from '#engine';
import type { pbDragonVeinReturnKaituozhe } from '#game/kyr/netconnection/command';
import { HOUR, MINUTE } from '#game/kyr/render/sysTools/durations';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { longmai10UI } from '#ui/longmai10UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RewardCmd } from '../reward/RewardCmd.ts';
import { RewardType } from '../reward/RewardType.ts';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { DragonVeinBookPanel } from './book/DragonVeinBookPanel.ts';
import { DragonVeinCmd, DragonVeinQueryType, Pioneer } from './DragonVeinCmd.ts';
import { DragonVeinData } from './DragonVeinData.ts';
import { MineDot, watchMineDot } from './mineDots.ts';
import { gatheredBy } from './mineRules.ts';
import { ATLAS, durationOf, yieldTicker } from './mineView.ts';

const Text = { CLAIM: 457, UNLOCK: 1811 };
const WORTH_A_DOT = 12 * HOUR;

/**
 * When this is false the second button stays enabled, but it is labelled for unlocking and opens
 * the war book instead of claiming.
 */
const hasElite = () => SysRef.rewardManager.isLock(RewardType.DRAGON_VEIN);

/** The two who gather for the player by the minute: one for everybody, and one who comes with the paid war book. */
export class DragonVeinPioneerPanel extends ManagerBase<longmai10UI> {
  /** When each was last claimed. */
  private claimed = new Map<number, number>();
  /** Since the player came in. */
  private hasClaimed = false;

  constructor() {
    super(longmai10UI, { atlas: ATLAS, free: true });
  }

  override initManager(): void {
    this.listen(RewardCmd.MSG_INFO, this.redraw);
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, this.checkTip);
    watchMineDot(this, MineDot.PIONEER, () => this.isDue);
  }

  takeInfo({ infos }: pbDragonVeinReturnKaituozhe, isWanted: boolean): void {
    // The old time is read before the map is replaced. It is undefined for the first message, so
    // merely learning the time does not count as a claim; only a later change sets hasClaimed and
    // raises the threshold from a minute to 12 hours.
    const before = this.claimed.get(Pioneer.NORMAL);
    this.claimed = new Map(infos.map(({ val1, val2 }) => [val1, Number(val2)]));
    if (before !== undefined && before !== this.claimed.get(Pioneer.NORMAL)) this.hasClaimed = true;
    this.checkTip();
    // Looks again when the dot falls due, one second late so that the rounded-down elapsed time
    // has reached the threshold. With a threshold of 60 seconds and 20 elapsed, the wait is (1 +
    // 40) * 1000 = 41,000 ms; past the threshold it is one second.
    clock.once((1 + Math.max(0, this.worthADot - this.elapsed(Pioneer.NORMAL))) * 1000, this, this.checkTip);
    if (isWanted) {
      this.openMe();
      return;
    }
    this.redraw();
    // what was claimed counts in the season's ranking
    SysRef.dragonVeinManager.reqMainUI();
  }

  checkTip(): void {
    RDBinder.recheck(this);
  }

  /** So many seconds he has to gather. Until the first claim anything will do. */
  private get worthADot(): number {
    return this.hasClaimed ? WORTH_A_DOT : MINUTE;
  }

  /** The server tells only who asks: as long as nobody has looked, there may be something. */
  private get isDue(): boolean {
    const mayBeDue = !this.claimed.size || this.elapsed(Pioneer.NORMAL) >= this.worthADot;
    return SysRef.dragonVeinManager.getIsFunOpen() && mayBeDue;
  }

  private elapsed(id: number): number {
    // A gatherer with no recorded claim counts as 0 seconds, not as the whole time since the
    // epoch.
    return Math.floor(serverTime() - (this.claimed.get(id) ?? serverTime()));
  }

  override initPanel(): void {
    const { btnGet1, btnGet2 } = this.view;
    btnGet1.on('tap', this, () => this.claim(Pioneer.NORMAL));
    btnGet2.on('tap', this, () => (hasElite() ? this.claim(Pioneer.ELITE) : DragonVeinBookPanel.getMe().openMe()));
  }

  override draw(): void {
    const { view } = this;
    const [normal, elite] = [this.showPioneer(Pioneer.NORMAL), this.showPioneer(Pioneer.ELITE)];
    view.btnGet1.disabled = normal === 0;
    view.imgTipNormal.visible = normal > 0 && this.isDue;
    view.btnGet2.disabled = elite === 0 && hasElite();
    view.btnGet2.label = StrTools.toStr(hasElite() ? Text.CLAIM : Text.UNLOCK);
    view.labLockState.visible = !hasElite();
  }

  /** Gives how much he has gathered. */
  private showPioneer(id: 1 | 2): number {
    const { view } = this;
    const row = DragonVeinData.getPioneer(id);
    if (!row) return 0;
    const { seconds, amount } = gatheredBy(row, this.elapsed(id));
    const icons = id === Pioneer.NORMAL ? [view.imgIcon1, view.imgIcon11] : [view.imgIcon2, view.imgIcon22];
    for (const icon of icons) icon.getScript(CoinIcon)!.itemID = row.item;
    view[`labNum${id}`].text = `+${row.itemNum}`;
    // A negative maxValue leaves no limit to show, so the line is hidden and its text emptied.
    // Otherwise the value is in seconds, and 8 * HOUR reads as 8 hours.
    view[`labCond${id}`].visible = row.maxValue >= 0;
    view[`labTimeCond${id}`].text = row.maxValue < 0 ? '' : `最多开拓${row.maxValue / HOUR}小时`;
    view[`labTime${id}`].text = durationOf(seconds);
    view[`labCollectNum${id}`].text = String(amount);
    return amount;
  }

  override afterOpen(): void {
    yieldTicker.join(this, () => this.redraw());
  }

  override afterClose(): void {
    yieldTicker.leave(this);
  }

  private claim(parm1: number): void {
    const query = { querytype: DragonVeinQueryType.QT_KAITUOZHE_PRIZE, parm1 };
    this.request(DragonVeinCmd.REQ_DRAGON_VEIN, query, DragonVeinCmd.RET_KAITUOZHE);
  }
}
