import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { RankClanCellUI } from '#gamePlay/ui/generated/cells/RankClanCellUI';

const MEDALS = ['', '1st.png', '2nd.png', '3rd.png'];

export interface RankedClan {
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
    const medal = MEDALS[rank] ?? '';
    this.imgRank.visible = medal !== '';
    if (medal) this.imgRank.skin = `ui/baseUI/${medal}`;
    this.labRank.text = medal ? '' : rank;
    this.labName.text = baseInfo.strClanName;
    this.level.text = baseInfo.clanLevel;
    this.member.text = `${baseInfo.clanMember}/${baseInfo.clanMemberMax}`;
    this.val.text = StrTools.getCurrencyStr(baseInfo.scoreVal);
    this.color ||= this.labName.color;
    this.labName.color = medal ? this.color : this.val.color;
  }
}
