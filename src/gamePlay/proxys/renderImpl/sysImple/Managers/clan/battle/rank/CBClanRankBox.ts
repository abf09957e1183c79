import { CBClanRankBoxUI } from '#ui/cells/CBClanRankBoxUI';
import { nameOf, type RankEntry } from '../../../rank/RankEntry.ts';
import { RankID } from '../../../rank/RankID.ts';
import { RankType } from '../../../rank/RankType.ts';
import { tallyOf } from '../clan/guildMeans.ts';

/** They travel in the fields of a player's head. */
export const membersOf = ({ headId, headframeid }: RankEntry): string => `${headId}/${headframeid}`;

/** A guild in a ranking of the war. Its cities travel as items. */
export class CBClanRankBox extends CBClanRankBoxUI<RankEntry> {
  protected override showData(entry: RankEntry): void {
    const { type, rank, guid = 0, szName = '', parm = [] } = entry;
    const byCities = type === RankID.CLANWAR_OCCPUY;
    RankType.setRankRes(rank, this.labRank, this.imgRank);
    this.clanName.text = nameOf(szName, guid, true);
    this.member.text = membersOf(entry);
    this.boxCP.cp = Number(entry.dwValue2);
    this.listCity.visible = byCities;
    this.listCity.array = byCities ? tallyOf(parm.map(({ itemid }) => itemid)) : [];
    this.labPoint.visible = !byCities;
    this.labPoint.text = Number(entry.dwValue);
  }
}
