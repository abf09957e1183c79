/*
 * Shows one holder of a milestone with place, head, name, level and time, and opens his card on a
 * tap on the head.
 */
import type { pbChartAchPlayerInfo } from '#game/kyr/netconnection/command';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { RankDetailBoxUI } from '#ui/cells/RankDetailBoxUI';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { nameOf, showCardOf } from '../RankEntry.ts';
import { RankType } from '../RankType.ts';

/** One of the first who reached a milestone, and when. */
export class RankDetailBox extends RankDetailBoxUI<pbChartAchPlayerInfo & { rank: number }> {
  override onAwake(): void {
    // `showCardOf` takes a ranking entry, which a holder is not, so one is made up around his id,
    // read at the tap.
    this.head.on('tap', this, () => showCardOf({ type: 0, rank: 0, guid: this.dataSource!.playeronlyid }));
  }

  protected override showData(holder: pbChartAchPlayerInfo & { rank: number }): void {
    RankType.setRankRes(holder.rank, this.labRank, this.imgRank);
    this.head.resID = FeatureTool.getIcon(holder.headid);
    this.labName.text = nameOf(holder.playername, holder.playeronlyid);
    this.lev.text = holder.playerlevel;
    // `timetick` counts seconds, the formatter milliseconds: 90 becomes 90000.
    this.time.text = TimerServer.formatByMiniSec('[yy].[momo].[dd] [hh]:[mm]:[ss]', holder.timetick * 1000);
  }
}
