/*
 * Fills one row of the guild ranking and marks the player's own guild in it.
 */
import type { stClanSynopsis } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ClanBox2UI } from '#ui/cells/ClanBox2UI';
import { nameOf } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { MyClanData } from '../MyClanData.ts';

const LEADER_TEXT = 972;

/**
 * The synopsis from the server is extended by a rank, which ClanRankPanel works out from the
 * position in the reply. Whoever fills such a row has to supply it, as setRankRes draws the place
 * from it.
 */
export interface RankedGuild extends stClanSynopsis {
  rank: number;
}

/** A guild in the ranking of the hall. */
export class ClanBox2 extends ClanBox2UI<RankedGuild> {
  protected override showData(guild: RankedGuild): void {
    RankType.setRankRes(guild.rank, this.labRank, this.imgRank);
    this.imgOwn.visible = guild.clanID === MyClanData.CalnId;
    this.htmlName.text = nameOf(guild.strClanName, guild.clanID, true);
    this.htmlMaster.text = `${StrTools.toStr(LEADER_TEXT)}：${guild.strClanMasterName}`;
    this.htmlLev.text = guild.clanLevel;
    this.htmlNum.text = `${guild.clanMember}/${guild.clanMemberMax}`;
    this.labCP.text = StrTools.getCurrencyStr(Number(guild.scoreVal));
  }
}
