/*
 * Fills one row of a guild ranking with place, name, level, members and score, and hides the row
 * when it has no guild.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { RankClanCellUI } from '#ui/cells/RankClanCellUI';
import { RankType } from './RankType.ts';

interface RankedClan {
  rank: number;
  baseInfo: {
    strClanName: string;
    clanLevel: number;
    clanMember: number;
    clanMemberMax: number;
    scoreVal: number;
  };
}

/** A guild in a ranking. */
export class RankClanCell extends RankClanCellUI<RankedClan | null> {
  /** The colour of the names with a medal. */
  private color = '';

  protected override showData(clan: RankedClan | null): void {
    this.visible = Boolean(clan);
    if (!clan) return;
    const { rank, baseInfo } = clan;
    RankType.setRankRes(rank, this.labRank, this.imgRank);
    this.labName.text = baseInfo.strClanName;
    this.level.text = baseInfo.clanLevel;
    this.member.text = `${baseInfo.clanMember}/${baseInfo.clanMemberMax}`;
    this.val.text = StrTools.getCurrencyStr(baseInfo.scoreVal);
    // Remembers the label's initial colour once, before the next line can overwrite it. Later
    // fills need it: a row that showed place 5 and then shows place 1 must get the medal colour
    // back.
    this.color ||= this.labName.color;
    this.labName.color = this.imgRank.visible ? this.color : this.val.color;
  }
}
