import type {
  pbClanWarReturnClanDispatchInfo,
  stClanDispatch,
  stClanWarUsedTeams,
} from '#game/kyr/netconnection/command';
import { guildPK2UI } from '#ui/guildPK2UI';
import { SysRef } from '../../../../SysRef.ts';
import { genCard } from '../../../card/shownHeroes.ts';
import { nameOf } from '../../../rank/RankEntry.ts';
import { CBTools } from '../CBTools.ts';
import { shownHeroes } from '../city/cityTeams.ts';
import { CBOptType, ClanBattleCmd } from '../cmd/ClanBattleCmd.ts';
import { WarPage } from '../WarPage.ts';
import { CBClanDispatchPanel } from './CBClanDispatchPanel.ts';

const Tab = { TEAMS: 0, ENTRUSTED: 1 };

/** The player's teams in the cities, and the heroes that all members have entrusted to the guild. */
export class CBClanTeamDetailPanel extends WarPage<guildPK2UI> {
  private tab = Tab.TEAMS;
  /** Each is unknown until the server has answered. */
  private teams?: stClanWarUsedTeams[];
  private entrusted?: readonly stClanDispatch[];
  /** The player wants to change his own, and waits to hear which they are. */
  private wantsToEntrust = false;

  constructor() {
    super(guildPK2UI);
  }

  override initManager(): void {
    this.listen(ClanBattleCmd.RET_PLAYER_TERAMS, ({ teams }) => {
      this.teams = teams;
      this.redraw();
    });
    this.listen(ClanBattleCmd.RET_CLAN_ALL_CARDS, this.takeEntrusted);
    // a new stage begins with it
    this.listen(ClanBattleCmd.RET_MAINUI, this.redraw);
    // his teams have set out, fought or come home
    this.listen(ClanBattleCmd.RET_HERO_BAGS, () => this.isOpen && this.ask(this.tab));
    this.listen(ClanBattleCmd.RET_ALL_CARDS, () => this.isOpen && this.ask(Tab.ENTRUSTED));
  }

  private takeEntrusted(answer: pbClanWarReturnClanDispatchInfo): void {
    this.entrusted = answer.dispatch;
    this.redraw();
    if (this.wantsToEntrust && this.isWhereAsked(ClanBattleCmd.REQ_CLAN_WAN_OPT))
      CBClanDispatchPanel.getMe().openPanel(answer);
    this.wantsToEntrust = false;
  }

  override initPanel(): void {
    this.view.tabTeam.on('change', this, this.selectTab);
    this.view.btnDispatch.on('tap', this, this.entrust);
  }

  override afterOpen(): void {
    this.view.tabTeam.selectedIndex = this.tab;
  }

  override afterClose(): void {
    this.view.tabTeam.selectedIndex = -1;
  }

  private selectTab(tab: number): void {
    this.wantsToEntrust = false;
    if (tab < 0) return;
    this.tab = tab;
    this.ask(tab);
    this.redraw();
  }

  override draw(): void {
    const { view, teams, entrusted } = this;
    const showsTeams = this.tab === Tab.TEAMS;
    view.listTeam.visible = showsTeams;
    view.boxCard.visible = !showsTeams;
    view.btnDispatch.gray = !SysRef.clanBattleManager.mayEntrust;
    view.boxEmptyTip.visible = (showsTeams ? teams : entrusted)?.length === 0;
    if (showsTeams) {
      view.listTeam.array = (teams ?? []).flatMap(({ cityId, team }) => {
        const name = CBTools.getCityTplById(cityId)?.name ?? '';
        return team ? { cityid: cityId, name, cp: Number(team.fightscoreval), cards: shownHeroes(team.cardinfos) } : [];
      });
    } else {
      view.listCard.array = (entrusted ?? []).map(({ playerName, playerOnlyid, cards }) => ({
        name: nameOf(playerName, playerOnlyid),
        cp: 0,
        cards: cards.flatMap(({ info }) =>
          info ? genCard(info.cardid, info.lev || 1, info.spiritlv, true, info.limitoverlv) : [],
        ),
      }));
    }
  }

  private ask(tab: number): void {
    const etype = tab === Tab.TEAMS ? CBOptType.ET_MEMBERS : CBOptType.ET_CLAN_DISPATCH;
    SysRef.clanBattleManager.ask(etype);
  }

  /** What is sent replaces all that he has entrusted, so the choice must begin with what holds now. */
  private entrust(): void {
    this.wantsToEntrust = CBClanDispatchPanel.getMe().isInTime();
    if (this.wantsToEntrust) this.ask(Tab.ENTRUSTED);
  }
}
