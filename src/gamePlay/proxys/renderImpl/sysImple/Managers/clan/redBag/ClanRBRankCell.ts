/*
 * Fills one row in the ranking of those who send red packets, with the sender's place, picture,
 * name and totals.
 */
import type { pbClanRedPackChartSingle } from '#game/kyr/netconnection/command';
import { ClanRBRankCellUI } from '#ui/cells/ClanRBRankCellUI';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { nameOf } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';

/**
 * The rank is added to the server's record, so whoever fills the list has to supply it with each
 * sender.
 */
type Sender = pbClanRedPackChartSingle & { rank: number };

export class ClanRBRankCell extends ClanRBRankCellUI<Sender> {
  protected override showData({ rank, btsex, headframeId, playername, dwonlyid, totalvalue, totalnum }: Sender): void {
    RankType.setRankRes(rank, this.labRank, this.imgRank);
    this.imgIcon.resID = FeatureTool.getIcon(btsex);
    FeatureTool.setCosPortBorder(this.imgBorder, headframeId);
    this.labName.text = nameOf(playername, dwonlyid);
    this.val.text = totalvalue;
    this.num.text = totalnum;
  }
}
