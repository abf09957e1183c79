/*
 * Shows the guild ranking in three parts: the first three on the podium, the others in the list,
 * and the player's own guild in a separate row. All three are drawn from one field, which is
 * filled when the reply arrives.
 */
import { guild4UI } from '#ui/guild4UI';
import type { RankEntry } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { showPodium } from '../../rank/rankViews.ts';
import { ClanCmd } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { MyClanData } from '../MyClanData.ts';
import type { RankedGuild } from './ClanBox2.ts';

/** All guilds of the zone, the best first. */
export class ClanRankPanel extends ClanRoom<guild4UI> {
  /** Unknown until they have come. */
  private guilds?: readonly RankedGuild[];

  constructor() {
    super(guild4UI);
  }

  override initManager(): void {
    this.listen(ClanCmd.RET_RANK_LIST, ({ infos }) => {
      // The order of the reply is taken as the ranking, the first guild getting rank 1. Each rank
      // is stored with its guild, so it outlasts the cut in draw: the list's first row still says
      // 4.
      this.guilds = infos.map((guild, i) => ({ ...guild, rank: i + 1 }));
      this.redraw();
    });
  }

  override askServer(): void {
    this.sendRpcNotice(ClanCmd.REQ_CLAN_LIST);
  }

  override draw(): void {
    const { view, guilds } = this;
    const own = guilds?.find(({ clanID }) => clanID === MyClanData.CalnId);
    showPodium(view, guilds?.slice(0, 3).map(asEntry));
    view.listClan.array = guilds?.slice(3) ?? [];
    // Hidden until the reply has come, and also when the own guild is not in it.
    view.boxMyInfo.visible = own !== undefined;
    if (own) view.boxMyInfo.dataSource = own;
  }
}

/**
 * The podium takes rank entries, so the level goes into dwValue, the members into dwValue1 and the
 * score into dwValue2.
 */
const asEntry = (guild: RankedGuild): RankEntry => ({
  type: RankType.CLAN,
  rank: guild.rank,
  dwValue: guild.clanLevel,
  dwValue1: guild.clanMember,
  dwValue2: Number(guild.scoreVal),
  szClanName: guild.strClanName,
  guid: guild.clanID,
  bodyId: guild.masterbodyid,
  titleId: guild.mastertitleid,
});
