import { Box, type Image, type Label } from '#engine';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';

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
export class RankClanCell extends Box {
  /** The colour of the names with a medal. */
  private color = '';

  override set dataSource(clan: RankedClan | null) {
    this.visible = Boolean(clan);
    if (!clan) return;
    const { rank, baseInfo } = clan;
    const medal = MEDALS[rank] ?? '';
    const image = this.getChild<Image>('imgRank')!;
    image.visible = medal !== '';
    if (medal) image.skin = `ui/baseUI/${medal}`;
    this.write('labRank', medal ? '' : rank);
    const name = this.write('name', baseInfo.strClanName);
    this.write('level', baseInfo.clanLevel);
    this.write('member', `${baseInfo.clanMember}/${baseInfo.clanMemberMax}`);
    const value = this.write('val', StrTools.getCurrencyStr(baseInfo.scoreVal));
    this.color ||= name.color;
    name.color = medal ? this.color : value.color;
  }

  private write(name: string, text: string | number): Label {
    const label = this.getChild<Label>(name)!;
    label.text = text;
    return label;
  }
}
