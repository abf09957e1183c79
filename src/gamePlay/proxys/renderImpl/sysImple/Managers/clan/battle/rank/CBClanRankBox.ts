import { CBClanRankBoxUI } from '#ui/cells/CBClanRankBoxUI';
import { nameOf, type RankEntry } from '../../../rank/RankEntry.ts';
import { RankID } from '../../../rank/RankID.ts';
import { RankType } from '../../../rank/RankType.ts';
import { tallyOf } from '../clan/guildMeans.ts';

/** A guild in a ranking of the war. Its members travel in the fields of a player's head, its cities as items. */
export class CBClanRankBox extends CBClanRankBoxUI<RankEntry> {
  protected override showData({ type, rank, guid = 0, szName = '', parm = [], ...entry }: RankEntry): void {
    const byCities = type === RankID.CLANWAR_OCCPUY;
    RankType.setRankRes(rank, this.labRank, this.imgRank);
    this.clanName.text = nameOf(szName, guid, true);
    this.member.text = `${entry.headId}/${entry.headframeid}`;
    this.boxCP.cp = Number(entry.dwValue2);
    this.listCity.visible = byCities;
    this.listCity.array = byCities ? tallyOf(parm.map(({ itemid }) => itemid)) : [];
    this.labPoint.visible = !byCities;
    this.labPoint.text = Number(entry.dwValue);
  }
}
