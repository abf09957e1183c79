/*
 * Fills one row of a damage ranking from a RankEntry, which stands for either a guild or a player.
 * What isGuild says of the entry decides the picture, the name, the second label and whose id
 * marks the row as the viewer's own. The reward list depends on the range of places that the rank
 * falls into.
 */
import type { Touch } from '#engine';
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ClanLeaderRankBoxUI } from '#ui/cells/ClanLeaderRankBoxUI';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { isGuild, nameOf, type RankEntry, showCardOf } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { MyClanData } from '../MyClanData.ts';

/** A guild or a player in the chieftain's rankings, with what the place will get. */
export class ClanLeaderRankBox extends ClanLeaderRankBoxUI<RankEntry> {
  override onAwake(): void {
    this.on('tap', this, ({ target }: Touch) => {
      // Only a tap on the row itself counts, not one on a child of it, and a guild has no card to
      // show.
      const entry = this.dataSource;
      if (entry && target === this && !isGuild(entry)) showCardOf(entry);
    });
  }

  protected override showData(entry: RankEntry): void {
    const { type, rank, guid = 0, clanid = 0, szClanName = '', szName = '', dwValue = 0, dwValue2 = 0 } = entry;
    const ofGuild = isGuild(entry);
    // For a guild its own id is in guid; for a player guid is the player's, and his guild's is in
    // clanid.
    const guild = nameOf(szClanName, ofGuild ? guid : clanid, true);
    RankType.setRankRes(rank, this.labRank, this.imgRank);
    this.imgOwn.visible = guid === (ofGuild ? MyClanData.CalnId : LoginInfo.loginOnlyID);
    this.imgBanner.visible = ofGuild;
    this.imgIcon.visible = this.imgBorder.visible = !ofGuild;
    this.imgIcon.resID = FeatureTool.getIcon(entry.headId);
    FeatureTool.setCosPortBorder(this.imgBorder, entry.headframeid);
    this.labName.text = ofGuild ? guild : nameOf(szName, guid);
    this.labOther.text = ofGuild ? `参与人数：${dwValue2}` : guild;
    this.labDmg.text = `伤害：${StrTools.getCurrencyStr(Number(dwValue))}`;
    // A rank that lies in no range leaves the list of rewards empty.
    this.listRwd.array = RankType.rangeOf(RankType.getRankRwdByRankType(type), rank)?.rwd ?? [];
  }
}
