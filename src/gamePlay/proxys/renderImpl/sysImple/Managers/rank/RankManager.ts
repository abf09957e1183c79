import type { stQueryRank_Ret, stRaceRankList, stReturnCampHeroRankTopData } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { paihangUI } from '#ui/paihangUI';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { MyClanData } from '../clan/MyClanData.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { type Board, boardsOf, hasRewards, pictureOf } from './boards.ts';
import { modeRankingOf } from './modeRankings.ts';
import { RankCmd } from './RankCmd.ts';
import { asEntries, entriesOf, isOwn, type RankEntry } from './RankEntry.ts';
import { HERO_RANKS, RankGroup } from './RankID.ts';
import { RankType } from './RankType.ts';
import { heroOf, showOwnRow, showPodium } from './rankViews.ts';

const NO_GUILD_TEXT = 980;

/** The leaderboard: the rankings of one group at the side, the first three on their stones, the others, and the player. */
export class RankManager extends ManagerBase<paihangUI> {
  private boards: readonly Board[] = [];
  /** The ranking that is chosen. Lists of others, which any feature may ask for, are none of its business. */
  private _rankType: number = RankType.CP;
  /** Unknown until they have come. */
  private entries?: readonly RankEntry[];
  /** Whose hero was asked for last. */
  private heroOwner?: Id;

  constructor() {
    super(paihangUI, { atlas: 'paihang.json', funcId: FunID.RANK, friends: () => [SysRef.rankentranManager] });
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(RankCmd.RET_RANK_INFO, this.updateRankInfo);
    this.listen(RankCmd.RET_DEV_RANK, this.showHero);
  }

  updateRankInfo(answer: stQueryRank_Ret): void {
    this.take(answer.type, entriesOf(answer));
  }

  updateArena({ infos }: stRaceRankList): void {
    this.showList(RankType.ARENA, infos);
  }

  /** Takes the list of a ranking that a game mode keeps itself, best first. */
  showList(type: number, records: Parameters<typeof asEntries>[1]): void {
    this.take(type, asEntries(type, records));
  }

  private take(type: number, entries: readonly RankEntry[]): void {
    if (type !== this._rankType || !this.isOpen) return;
    this.entries = entries;
    this.redraw();
  }

  private showHero({ info, nType, userOnlyId }: stReturnCampHeroRankTopData): void {
    // the player may have chosen another one since, or another ranking
    if (userOnlyId !== this.heroOwner || nType !== this._rankType || !this.isWhereAsked(RankCmd.REQ_DEV_RANK)) return;
    if (!info?.equips.every(({ dwBaseID }) => dwBaseID)) return;
    const entry = this.entries?.find(({ guid }) => guid === userOnlyId);
    SysRef.cardObServeMain.openRecord(info, undefined, entry && Number(entry.dwValue));
  }

  // ---- what it shows ----

  /** Opens on one ranking, with the others of its group beside it. */
  openByMainType(type: number, boards: readonly Board[]): void {
    this._rankType = type;
    this.boards = boards;
    this.entries = undefined;
    this.openMe();
  }

  override initPanel(): void {
    const { listRankType, btnReward } = this.view;
    listRankType.selectHandler = (index) => this.choose(index);
    btnReward.on('tap', this, () => SysRef.rankRewardManager.openWithType(this._rankType));
  }

  override preOpen(): void {
    if (!this.boards.length) this.boards = boardsOf(RankGroup.COMMON);
  }

  override afterOpen(): void {
    this.view.listRankType.scrollTo(this.boards.findIndex(({ type }) => type === this._rankType));
    this.toTop();
  }

  override askServer(): void {
    this.ask(this._rankType);
  }

  override afterClose(): void {
    this.entries = undefined;
    showPodium(this.view);
  }

  override draw(): void {
    const { view, _rankType: type, entries = [] } = this;
    const titleRes = this.boards.find((board) => board.type === type)?.titleRes ?? '0';
    if (titleRes !== '0') view.imgTitle.skin = pictureOf(`${titleRes}.png`);
    view.btnReward.visible = SysRef.rankentranManager.isShowAchRwd(type);
    view.labTitle.text = RankType.getTitleStrByType(type);

    const ofGuilds = type === RankType.BS_CROSS_CLAN;
    const ofHeroes = HERO_RANKS.has(type);
    const rest = showPodium(view, this.entries);
    view.boxCorss.visible = ofGuilds;
    view.boxCard.visible = ofHeroes;
    view.boxCommon.visible = !ofGuilds && !ofHeroes;
    view.listCross.array = ofGuilds ? rest : [];
    view.listCard.array = ofHeroes ? rest : [];
    view.listCommon.array = view.boxCommon.visible ? rest : [];
    view.boxEmptyTip.visible = this.entries !== undefined && rest.length === 0;

    view.boxMyClan.visible = this.entries !== undefined && ofGuilds;
    view.boxMyCommon.visible = this.entries !== undefined && !ofGuilds;
    if (ofGuilds) this.showMyGuild(entries);
    else this.showMe(entries, ofHeroes);
    this.checkTips();
  }

  private showMe(entries: readonly RankEntry[], ofHeroes: boolean): void {
    const { view, _rankType: type } = this;
    const own = showOwnRow(view, type, entries, entries.find(isOwn) ?? modeRankingOf(type)?.own?.());
    const hero = own ? heroOf(own) : ofHeroes ? myBestOf(RankType.getCardCampByRankType(type)) : undefined;
    view.boxSubCommon.visible = !ofHeroes;
    view.boxSubCard.dataSource = hero;
    if (ofHeroes && !own) view.labVal.text = hero?.Cp ?? 0;
  }

  private showMyGuild(entries: readonly RankEntry[]): void {
    const { labRankClan, imgRankClan, labClanName, labClanLev, labClanMem, labClanVal } = this.view;
    const guild = MyClanData;
    const own = entries.find(({ guid }) => guid === guild.CalnId);
    RankType.setRankRes(own?.rank ?? 0, labRankClan, imgRankClan);
    labClanName.text = guild.ClanName || StrTools.toStr(NO_GUILD_TEXT);
    labClanLev.visible = labClanMem.visible = labClanVal.visible = Boolean(guild.ClanName);
    if (!guild.ClanName) return;
    labClanLev.text = guild.clanLev;
    labClanMem.text = `${guild.nowNum}/${guild.maxNum}`;
    labClanVal.text = StrTools.getCurrencyStr(Number(own?.dwValue ?? guild.CP));
  }

  /** What can be claimed has changed. */
  checkTips(): void {
    if (!this.isOpen) return;
    this.view.listRankType.array = this.boards.map((board) => ({
      selectBtn: { skin: pictureOf(board.optionRes), selected: board.type === this._rankType },
      tip: { visible: hasRewards(board) },
    }));
    this.refreshRwdTips();
  }

  private refreshRwdTips(): void {
    this.view.imgTipRwd.visible = SysRef.rankRewardManager.claimable([this._rankType]).length > 0;
  }

  // ---- what it sends ----

  private choose(index: number): void {
    const board = this.boards[index];
    if (!board) return;
    // the buttons show which is chosen
    this.view.listRankType.selectedIndex = -1;
    if (board.type === this._rankType) return;
    this._rankType = board.type;
    this.entries = undefined;
    this.redraw();
    this.toTop();
    this.askServer();
  }

  private toTop(): void {
    const { listCommon, listCard, listCross } = this.view;
    for (const list of [listCommon, listCard, listCross]) list.scrollTo(0);
  }

  private ask(type: number): void {
    const ranking = modeRankingOf(type);
    if (ranking) ranking.ask();
    else this.reqRankInfo(type);
  }

  sendReqPracticeTowerInfo(): void {
    this.ask(RankType.TOWER);
  }

  /** Asks for the hero with whom somebody is ranked, who then opens. */
  reqHero(nType: number, userOnlyId: Id): void {
    this.heroOwner = userOnlyId;
    this.sendRpcNotice(RankCmd.REQ_DEV_RANK, { nType, userOnlyId });
  }

  /** Asks for a list. Everybody hears the answer, so look at its `type`. */
  reqRankInfo(type: number): void {
    this.sendRpcNotice(RankCmd.REQ_RANK_INFO, { type });
  }
}

/** The strongest hero of a camp in the player's main team; of equals the first. */
function myBestOf(camp: number): Card | undefined {
  const heroes = SysRef.cardFormatManager.getCardsByFmt(FmtType.HUNT_ATK).filter(({ Camp }) => Camp === camp);
  return heroes.sort((a, b) => b.Cp - a.Cp)[0];
}
