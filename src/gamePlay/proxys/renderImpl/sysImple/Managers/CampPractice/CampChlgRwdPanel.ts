import type { stQueryRank_Ret } from '#game/kyr/netconnection/command';
import { fubenshilian11UI } from '#ui/fubenshilian11UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RankCmd } from '../rank/RankCmd.ts';
import { entriesOf, isOwn } from '../rank/RankEntry.ts';
import { RankType } from '../rank/RankType.ts';
import type { RewardRange } from '../rank/rankRewards.ts';
import { RankTpl } from '../rank/tpl/RankTpl.ts';
import { CampBuffRwdPanel } from './CampBuffRwdPanel.ts';

/** Who is listed behind all ranges gets the last. */
function rangeAt(type: number, rank: number): RewardRange | undefined {
  const ranges = RankType.getRankRwdByRankType(type);
  const row = RankTpl.get(type);
  return RankType.rangeOf(ranges, rank) ?? (rank > 0 && row && rank >= row.limit ? ranges.at(-1) : undefined);
}

/** After a run of the camp trial: how far the player has come, his place, and what that will bring. */
export class CampChlgRwdPanel extends ManagerBase<fubenshilian11UI> {
  /** That of the camp which has fought: at midnight another one's turn begins. */
  private rankType = 0;

  constructor() {
    super(fubenshilian11UI, { atlas: 'fuben.json', standsAlone: true, free: true });
  }

  override initManager(): void {
    this.listen(RankCmd.RET_RANK_INFO, this.showPlace);
  }

  override afterOpen(): void {
    const trial = SysRef.campPrac;
    const { labRun, labMaxFloor, labRank, listItem, labNoRwd } = this.view;
    const run = CampBuffRwdPanel.getMe().info;
    const progress = trial.progressOf(trial.opencamp);
    this.rankType = trial.rankType;
    labRun.text = run ? `${run.floor}层${run.wave}波` : '';
    labMaxFloor.text = progress ? `${progress.floor}层${progress.maxwave}波` : '';
    labRank.text = '';
    listItem.array = [];
    labNoRwd.visible = false;
  }

  override askServer(): void {
    SysRef.rankManager.reqRankInfo(this.rankType);
  }

  private showPlace(ranking: stQueryRank_Ret): void {
    if (!this.isOpen || ranking.type !== this.rankType) return;
    const { labRank, listItem, labNoRwd } = this.view;
    const rank = entriesOf(ranking).find(isOwn)?.rank ?? 0;
    RankType.setRankRes(rank, labRank);
    listItem.array = rangeAt(ranking.type, rank)?.rwd ?? [];
    labNoRwd.visible = listItem.array.length === 0;
  }
}
