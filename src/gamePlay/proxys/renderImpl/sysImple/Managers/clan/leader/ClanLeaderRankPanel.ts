/*
 * Shows a damage ranking under two tabs, with a row for the player or his guild besides. The
 * selected tab gives the type that is asked for, and the entries that arrive are held in one field
 * which both tabs share. That is why a change of tab drops them, redraws and asks again. While the
 * field is undefined the own row is hidden; an answer without entries shows the empty box.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { guildshouling2UI } from '#ui/guildshouling2UI';
import { SysRef } from '../../../SysRef.ts';
import { FeatureTool } from '../../feature/FeatureTool.ts';
import { hearRanking } from '../../rank/hearRanking.ts';
import type { RankEntry } from '../../rank/RankEntry.ts';
import { RankID } from '../../rank/RankID.ts';
import { showPodium } from '../../rank/rankViews.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { MyClanData } from '../MyClanData.ts';

/** By the tabs. */
const TYPES: readonly number[] = [RankID.CLAN_LEADER_CLAN, RankID.CLAN_LEADER_PLAYER];

/** The guilds and the players that have done the most damage to today's chieftain. */
export class ClanLeaderRankPanel extends ClanRoom<guildshouling2UI> {
  /** Missing until the server has answered. */
  private entries?: readonly RankEntry[];

  constructor() {
    super(guildshouling2UI, { free: true });
  }

  override initManager(): void {
    // The type is handed over as a function, since the selected tab changes after this has run.
    hearRanking(
      this,
      () => this.type,
      (entries) => (this.entries = entries),
    );
  }

  private get type(): number {
    // An index without a place in TYPES, such as -1, counts as the guild ranking.
    return TYPES[this.view.tabClanLeader.selectedIndex] ?? RankID.CLAN_LEADER_CLAN;
  }

  override initPanel(): void {
    this.view.tabClanLeader.selectedIndex = 0;
    this.view.tabClanLeader.on('change', this, this.turn);
  }

  override preOpen(): void {
    this.view.tabClanLeader.selectedIndex = 0;
    this.entries = undefined;
  }

  override askServer(): void {
    SysRef.rankManager.reqRankInfo(this.type);
  }

  private turn(): void {
    if (!this.isOpen) return;
    // The entries held belong to the other tab and must go before the redraw, or guilds would
    // stand in the list of players until the answer comes.
    this.entries = undefined;
    this.redraw();
    this.askServer();
  }

  override draw(): void {
    const { view, type, entries = [] } = this;
    const sync = SysRef.clanLeaderMan.getClanLeaderInfo();
    const ofGuilds = type === RankID.CLAN_LEADER_CLAN;
    const guid = ofGuilds ? MyClanData.CalnId : LoginInfo.loginOnlyID;
    view.boxClan.visible = ofGuilds;
    view.boxRole.visible = !ofGuilds;
    // While the answer is awaited the length is undefined, not 0, so the box stays hidden.
    view.boxEmpty.visible = this.entries?.length === 0;
    (ofGuilds ? view.listClan : view.listRole).array = showPodium(view, this.entries);
    view.boxMyClan.visible = view.boxMy.visible = this.entries !== undefined;
    // Put together from local data, so that there is a row even for who is not ranked: findIndex
    // then gives -1 and the rank becomes 0. Found at index 2, the rank is 3.
    (ofGuilds ? view.boxMyClan : view.boxMy).dataSource = {
      type,
      guid,
      rank: entries.findIndex((entry) => entry.guid === guid) + 1,
      clanid: MyClanData.CalnId,
      szClanName: MyClanData.ClanName,
      szName: MyLogicData.name,
      headId: FeatureTool.myHead,
      headframeid: FeatureTool.getMyCosBorderID(),
      dwValue: Number((ofGuilds ? sync?.totalClanDamage : sync?.totalDamage) ?? 0),
      dwValue2: sync?.totalClanJoin ?? 0,
    };
  }
}
