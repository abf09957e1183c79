/*
 * Adds to the floor shop a score that opens the floors and a count of exchanges that earns
 * rewards. The server's info supplies both numbers, while the event's rows, picked by
 * GrainBudsRow, hold the thresholds to compare them with. The header, the red dot and the reward
 * window are worked out from these two sources whenever they are needed.
 */
import type { Label } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { NewSerBattleRwd } from '../newSer/NewSerBattleRwd.ts';
import { ActivityRankPanel } from '../rank/ActivityRankPanel.ts';
import { GrainBudsRow, shareAbove } from './exchangeRules.ts';
import { FloorExchange } from './FloorExchange.ts';
import type { Floor } from './GrainRainExchangeCell.ts';

const Text = { ALL_OPEN: 1669, SCORE: 1699, REWARDS: 1762, RANKED_BY: 1763, NEXT_FLOOR: 1941 } as const;

/** The exchange whose floors open by a score. The number of exchanges brings rewards, and ranks the player. */
export class GrainBudsExchangeManager extends FloorExchange {
  /** Without a `rankType` it has neither a ranking nor a way to its rewards. */
  constructor(
    id: number,
    frame: ActFrameManager,
    private readonly rankType = 0,
  ) {
    super(id, frame);
  }

  private get exchanges(): number {
    return Number(this.info.value2);
  }

  private get score(): number {
    return Number(this.info.value3);
  }

  private get hasReward(): boolean {
    // Gift rows and the entries of oneVal belong together by position, so both must keep the same
    // order. A row with a key1 of 5 counts from the fifth exchange on, as long as its entry is
    // falsy.
    return this.rowsOf(GrainBudsRow.GIFT).some(({ key1 }, i) => this.exchanges >= key1 && !this.info.oneVal[i]);
  }

  override checkTip(): boolean {
    // The inherited dot goes out once the panel has been set up; a reward that is due lights it
    // even after that.
    return super.checkTip() || this.hasReward;
  }

  override infoUpdate(): void {
    super.infoUpdate();
    // The reward window got its numbers as arguments, so it is opened again with the new ones if
    // it belongs to this event.
    if (this.isOpen && NewSerBattleRwd.getMe().isFor(this.actType)) this.openRewards();
  }

  override initPanel(): void {
    super.initPanel();
    const { btnGift, btnRank, boxItem, labName } = this.view;
    boxItem.visible = labName.visible = false;
    btnGift.visible = btnRank.visible = this.rankType !== 0;
    btnGift.getChild<Label>('caption')!.text = '奖励';
    btnGift.on('tap', this, this.openRewards);
    btnRank.on('tap', this, this.openRanking);
  }

  protected override renderHeader(): void {
    // Floor n is at index n - 1, so the index topFloor means the next floor: with two floors open,
    // floors[2] is the third. Past the last row there is no threshold, and the text says that
    // everything is open.
    const needed = this.rowsOf(GrainBudsRow.FLOOR)[this.topFloor]?.key2;
    const next = needed ? StrTools.toStr(Text.NEXT_FLOOR, [needed]) : StrTools.toStr(Text.ALL_OPEN);
    this.view.htmlDesc.html = StrTools.formatHTML(`${StrTools.toStr(Text.SCORE, [this.score])}（${next}）`, '#f4f4f4');
    this.view.imgRwdTip.visible = this.hasReward;
  }

  protected override gateOf(floor: number): Floor['gate'] {
    const floors = this.rowsOf(GrainBudsRow.FLOOR);
    const row = floors[floor - 1];
    // With thresholds of 0, 100 and 300 and a score of 150, floor 2 gets (150 - 100) / (300 - 100)
    // = 0.25. A floor without a row has no share, and its cell then hides the progress bar.
    return { score: row?.key2 ?? 0, share: row && shareAbove(floors, floor, this.score) };
  }

  private openRewards(): void {
    const { awardedBit, oneVal } = this.info;
    // The window expects its thresholds as dmg, but here they are numbers of exchanges, matching
    // the count passed below.
    const rows = this.rowsOf(GrainBudsRow.GIFT).map(({ key1, rwd, actID, subType }) => ({
      dmg: key1,
      rwd,
      actID,
      subType,
    }));
    NewSerBattleRwd.getMe().open(rows, awardedBit, this.exchanges, this.actType, oneVal, Text.REWARDS);
  }

  private openRanking(): void {
    const title = StrTools.toStr(Text.RANKED_BY);
    ActivityRankPanel.getMe().openByType(
      this.rankType,
      this.exchanges,
      title,
      true,
      false,
      this.rowsOf(GrainBudsRow.RANK),
    );
  }
}
