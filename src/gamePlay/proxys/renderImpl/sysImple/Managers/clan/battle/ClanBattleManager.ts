import { clock, tween } from '#engine';
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import type {
  AnswerId,
  Partly,
  pbClanWarQuery,
  pbClanWarSyancCitys,
  pbReturnClanWarMainUI,
  stCertSendMemberMsgRet,
} from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { formatByMiniSec } from '#game/kyr/render/sysTools/timeFormat';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { guildPKUI } from '#ui/guildPKUI';
import type { Heard } from '../../../notices.ts';
import { Session } from '../../../notices.ts';
import { SysRef } from '../../../SysRef.ts';
import type { Card } from '../../card/cardBase/Card.ts';
import type { EditedTeam } from '../../card/format/teams.ts';
import { ChatType } from '../../chat/ChatCmd.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { GameAction } from '../../Others/GameAction.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';
import { SubMsgManager, SubMsgSlot } from '../../Seting/SubMsgManager.ts';
import { ClanCmd } from '../ClanCmd.ts';
import { NoGuildText } from '../ClanRoom.ts';
import { MyClanData } from '../MyClanData.ts';
import { CBTools, WAR_ATLAS } from './CBTools.ts';
import { CBCityAttackPanel } from './city/CBCityAttackPanel.ts';
import { CBCityAttackTimePanel } from './city/CBCityAttackTimePanel.ts';
import { CBCityContractPanel } from './city/CBCityContractPanel.ts';
import { CBCityDetailPanel } from './city/CBCityDetailPanel.ts';
import { CBCityGuardDetailPanel } from './city/CBCityGuardDetailPanel.ts';
import { CBCityMarkPanel } from './city/CBCityMarkPanel.ts';
import { CBCityRecordPanel } from './city/CBCityRecordPanel.ts';
import { CBCitySeasonPanel } from './city/CBCitySeasonPanel.ts';
import { CityOption } from './city/cityOptions.ts';
import type { CityEntry } from './city/cityRecords.ts';
import { stateGroups } from './city/cityStates.ts';
import { AffairsTab, CBClanConsultManager } from './clan/CBClanConsultManager.ts';
import { CBOptType, ClanBattleCmd, WarCode, WarGp } from './cmd/ClanBattleCmd.ts';
import { CBClanRankPanel } from './rank/CBClanRankPanel.ts';
import { ClanKillRankPanel } from './rank/ClanKillRankPanel.ts';
import type { CBCityBox } from './runtime/CBCityBox.ts';
import { heightOfGroup } from './runtime/CityStateCell.ts';
import { CBClanTaskPanel } from './task/CBClanTaskPanel.ts';
import { CBTransportManager } from './transport/CBTransportManager.ts';
import { lootOf, sumOf } from './transport/convoyRules.ts';
import { WarMap } from './WarMap.ts';
import { WarStore } from './WarStore.ts';
import { mayTakePart, Stage } from './warRules.ts';

const Text = { DAYS_LEFT: 386, OVER: 1259, TOO_NEW: 1724, HELP: 1756, OPENS_AT: 1849 } as const;
/** The list at the side: where it stands, how long it slides, and how high it may be beside its margins. */
const Side = { SHOWN: 410, HIDDEN: 711, SLIDE: 500, LEAST: 80, MOST: 560, MARGINS: 28 } as const;
const Buffs = { EACH: 60, MOST: 8, MARGIN: 8 } as const;
const OPEN_HUB = 55;
const CLOCK = '[hh]:[mm]:[ss]';
const DAY = 86_400_000;
/** By so many seconds a countdown may differ from the server's time. */
const DRIFT = 10;
/** In ms: for the server to enter the next stage, and between looks at the convoy. */
const Wait = { STAGE: 1000, CONVOY: 60_000 } as const;

/** A window that opens with an answer. */
interface Answered<Body> {
  openPanel(body: Body): void;
  renew(body: Body): void;
}

/** Messages differ in how they call it. */
const cityOf = ({ cityid, cityId = cityid }: { cityid?: number; cityId?: number }) => cityId;

/** The map of the guild war, and the way to all of its other screens. */
export class ClanBattleManager extends WarStore {
  static readonly TRUCE_STAGE = Stage.TRUCE;
  static readonly DECLARE_STAGE = Stage.DECLARE;
  static readonly PREPARE_STAGE = Stage.PREPARE;
  static readonly COMBAT_STAGE = Stage.COMBAT;
  static readonly SEASON_NAME = ['', '休战阶段', '宣战阶段', '备战阶段', '战斗阶段'];

  private map!: WarMap;
  /** When the player joined his guild, as its list of members has told. */
  private joined?: number;
  private clickedCity = 0;
  private isSideShown = true;
  /** It was put away for a ring, and comes back after it. */
  private sideWaits = false;

  constructor() {
    super(guildPKUI, { atlas: WAR_ATLAS, funcId: FunID.CLAN_BATTLE });
  }

  override initManager(): void {
    // its dots follow the tasks from the login on
    CBClanTaskPanel.getMe();

    this.listen(ClanBattleCmd.RET_MAINUI, this.takeMap);
    this.listen(ClanBattleCmd.RET_CLAN_OPT, this.takeChanges);
    this.listen(ClanBattleCmd.RET_HERO_BAGS, this.keepHeroes);
    this.listen(ClanBattleCmd.RET_CLAN_ALL_CARDS, this.keepEntrusted);
    this.listen(ClanBattleCmd.RET_ALL_COUNTRY_TITLES, ({ fenghao }) => {
      this.titles = fenghao;
    });
    this.listen(ClanCmd.RET_CLAN_ALL_MASS, this.takeMembers);
    this.listen(ClanCmd.CLAN_UPDATED, () => this.redraw());
    this.listen([ClanCmd.RET_EXITED, Session.ENTERED], this.forgetMembership);
    // entrusted heroes in the team are locked now, which nothing else tells
    this.onResult(ClanBattleCmd.REQ_GUARD_FORAMTION, WarCode.DONE, () => this.ask(CBOptType.ET_CLAN_DISPATCH));

    this.showOnMap(ClanBattleCmd.RET_CITY_DETAIL, () => CBCityDetailPanel.getMe());
    this.showOnMap(ClanBattleCmd.RET_CITY_GUARD_DETAIL, () => CBCityGuardDetailPanel.getMe());
    this.showOnMap(ClanBattleCmd.RET_BIDDING_INFO, () => CBCityContractPanel.getMe());
    this.showOnMap(ClanBattleCmd.RET_BATTLE_TEAMS, () => CBCityAttackPanel.getMe());
    this.listen(
      ClanBattleCmd.RET_RECORD_DETAIL,
      (log) => this.isWhereAsked(ClanBattleCmd.REQ_CLAN_WAN_OPT) && CBCityRecordPanel.getMe().openPanel(log),
    );
    this.listen(ClanBattleCmd.RET_PLUNDER_RESULT, ({ task: raided, fightresult }) => {
      SysRef.clanBattlePlunderField.loot = lootOf(sumOf(raided?.task?.prizeForClan ?? []));
      if (fightresult) SysRef.combatChlgManager.handleChlgCombat(fightresult, false, 0, true);
    });
  }

  /** The answer that the player waits for opens its window over the map. Any other is news for who has that open. */
  private showOnMap<Cmd extends AnswerId>(cmd: Cmd, panel: () => Answered<Heard[Cmd]>): void {
    this.listen(cmd, (body) => {
      // he may have gone on to another city
      if (cityOf(body as object) === this.clickedCity && this.takeWanted(cmd)) panel().openPanel(body);
      else panel().renew(body);
    });
  }

  private askToSee(answer: AnswerId, etype: number, cityid: number): void {
    this.want(answer);
    this.ask(etype, { parm1: cityid });
  }

  // ---- getting in ----

  /** Whether he may is known only from the guild's list of members: until that has come, he stays where he is, be it on the map. */
  openPanel(): boolean {
    if (!MyClanData.CalnId || this.isOpen) return this.openMe();
    this.want(ClanCmd.RET_CLAN_ALL_MASS);
    this.sendRpcNotice(ClanCmd.REQ_CLAN_ALL_MASS);
    return false;
  }

  /** Other windows ask for the list too. */
  private takeMembers({ msg }: stCertSendMemberMsgRet): void {
    if (!this.takeWanted(ClanCmd.RET_CLAN_ALL_MASS)) return;
    this.joined = msg.find(({ onlyId }) => onlyId === MyLogicData.data?.OnlyId)?.addIntime ?? serverTime();
    this.leadHere();
  }

  private forgetMembership(): void {
    this.joined = undefined;
    this.want();
    SysRef.clanBattleFormat.closeMe();
    this.closeMe();
  }

  get isEnter(): boolean {
    const joined = this.joined ?? MyClanData.myData?.member?.AddinTime;
    const guild = MyClanData.ClanDB;
    return (
      joined !== undefined && guild !== null && mayTakePart(Number(joined), Number(guild.szCreatTime), serverTime())
    );
  }

  override beforeOpen(): boolean {
    if (!MyClanData.ClanName || !this.isEnter) {
      SendMsgTools.msgByID(MyClanData.ClanName ? Text.TOO_NEW : NoGuildText.PLAIN);
      return false;
    }
    if (SysRef.clanBattleield.openByCombating() || SysRef.clanBattlePlunderField.openByCombating()) return false;
    if (LaunchConfig.isSet('showSubMsg')) SubMsgManager.getMe().checkSubDailyMsg(SubMsgSlot.CLAN_WAR);
    return true;
  }

  // ---- the map ----

  private takeMap(map: pbReturnClanWarMainUI): void {
    this.keepMap(map);
    if (map.cities.length) this.redraw();
  }

  private takeChanges({ citys }: pbClanWarSyancCitys): void {
    this.keepChanges(citys);
    this.redraw();
  }

  override initPanel(): void {
    const { view } = this;
    this.map = new WarMap(view, CBTools.cityTpl.keys());
    view.listState.asFun = heightOfGroup;
    view.btnHide.on('tap', this, () => {
      this.show = !this.show;
      this.sideWaits = false;
    });
    view.btnChat.on('tap', this, () => SysRef.chatManager.openWithType(ChatType.GUILD));
    view.labFightStage.on('tap', this, () => CBCitySeasonPanel.getMe().openMe());
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnClose.on('tap', this, () => GameAction.backTo(OPEN_HUB));
    view.imgTransport.on('tap', this, () => CBTransportManager.getMe().openMe());
    view.tabClanBattle.on('change', this, this.openTab);
    RDBinder.bindRD(view.imgTaskTips, RDType.genType(FunID.CLAN_BATTLE, 1, 0));
  }

  override draw(): void {
    const { view, standing } = this;
    view.labFightStage.text = ClanBattleManager.SEASON_NAME[this.stage]!;
    TimerServer.countDown(
      this.getStageTime(),
      this,
      view.labStageTime,
      this.refreshStageTime,
      CLOCK,
      undefined,
      this.watchClock,
    );
    this.refreshTransportState();
    this.refreshBidCityCnt();
    // without its numbers it would make no sense
    view.imgStanding.visible = standing !== undefined;
    if (!standing) return;
    this.countSeasonDown(standing.nTheseasonsec);
    view.labCity.text = this.myCityObj.size;
    this.showBuffs(standing.buffs);
    for (const city of this.cities.values()) {
      const place = this.map.placeOf(city.cityid);
      if (place) place.dataSource = city;
    }
  }

  private showBuffs(buffs: readonly number[]): void {
    const { listBuff, imgBuffBg } = this.view;
    listBuff.width = Buffs.EACH * Math.min(buffs.length, Buffs.MOST);
    listBuff.array = buffs.map((buffId) => ({ buffId, buffLev: 1 }));
    imgBuffBg.width = listBuff.x + listBuff.width + Buffs.MARGIN;
    imgBuffBg.visible = buffs.length > 0;
  }

  private countSeasonDown(end: number): void {
    const label = this.view.labSeasonTime;
    const show = (_: string, ms: number) => {
      const format = ms > DAY ? StrTools.toStr(Text.DAYS_LEFT) : CLOCK;
      label.text = ms > 0 ? formatByMiniSec(format, ms, true) : StrTools.toStr(Text.OVER);
    };
    TimerServer.countDown(end, label, null, null, undefined, undefined, show);
  }

  /** The server's time may be set while the countdown runs. */
  private watchClock(_: string, ms: number): void {
    const isOver = this.view.labFightStage.text !== ClanBattleManager.SEASON_NAME[this.stage];
    if (ms > 0 && (isOver || Math.abs(ms / 1000 - this.getStageTime()) > DRIFT)) this.enterStage();
  }

  /** A stage has ended. */
  refreshStageTime(): void {
    clock.once(Wait.STAGE, this, this.enterStage);
  }

  private enterStage(): void {
    this.redraw();
    this.ask(CBOptType.ET_UI);
  }

  refreshBidCityCnt(): void {
    const { labBidCity, boxHide, listState, boxNoState } = this.view;
    const groups = stateGroups(this.neighbours, this.myCities, this.viewer);
    const needed = groups.reduce((sum, group) => sum + heightOfGroup(group), 0);
    const bidsLeft = this.getGpV(WarGp.BIDS_A_DAY) - (this.stage === Stage.DECLARE ? this.getBidCityCnt() : 0);
    labBidCity.text = bidsLeft;
    boxHide.height = Math.min(Side.MOST, Math.max(Side.LEAST, needed)) + Side.MARGINS;
    listState.array = groups;
    boxNoState.visible = this.standing !== undefined && groups.length === 0;
  }

  refreshTransportState(): void {
    const { imgTransport, labTransportOpen } = this.view;
    imgTransport.disabled = imgTransport.gray = !this.isRaid;
    labTransportOpen.visible = !this.isRaid;
    labTransportOpen.text = StrTools.toStr(Text.OPENS_AT, [this.getGpV(WarGp.CONVOY_HOUR)]);
  }

  override afterOpen(): void {
    this.map.cull();
    clock.loop(Wait.CONVOY, this, this.refreshTransportState);
  }

  override askServer(): void {
    this.ask(CBOptType.ET_UI);
    this.reqCardInfo();
  }

  override afterClose(): void {
    clock.cancelAll(this);
    for (const owner of [this, this.view.labSeasonTime]) TimerServer.stopDown(owner);
    this.map.rest();
    this.bringSideBack();
    this.view.listState.array = [];
    this.clickedCity = 0;
    this.clearState();
  }

  /** Whether the list at the side is out. */
  get show(): boolean {
    return this.isSideShown;
  }
  set show(shown: boolean) {
    const { boxHide, btnHide } = this.view;
    this.isSideShown = shown;
    btnHide.rotation = shown ? 180 : 0;
    tween(boxHide, { x: shown ? Side.SHOWN : Side.HIDDEN }, Side.SLIDE, { replace: true });
  }

  checkTween2Sys(cityId: number): void {
    if (this.isOpen) this.map.centreOn(cityId);
  }

  /** To the convoys, for a task. */
  openRoad(work: 'convoys' | 'raids'): boolean {
    return CBTransportManager.getMe().openFor(work);
  }

  /** To the player's teams, and the heroes that he entrusts to his guild. */
  openTeams(): boolean {
    return CBClanConsultManager.getMe().openPanel(AffairsTab.TEAMS);
  }

  private openTab(index: number): void {
    const panels = [
      CBClanTaskPanel.getMe(),
      CBClanConsultManager.getMe(),
      CBClanRankPanel.getMe(),
      ClanKillRankPanel.getMe(),
    ];
    panels[index]?.openMe();
  }

  /** Lets the tab that was chosen last be chosen again. */
  clearState(): void {
    if (this._uiInited) this.view.tabClanBattle.selectedIndex = -1;
  }

  // ---- a city ----

  /** The list at the side gives way while a ring is open: it would lie over the buttons of the cities in the east. */
  clickCityBox(box: CBCityBox): boolean {
    const isRingOpen = this.map.toggleRing(box);
    if (isRingOpen && this.show) {
      this.show = false;
      this.sideWaits = true;
    } else if (!isRingOpen) this.bringSideBack();
    return isRingOpen;
  }

  /** Moves the map if anything lies over a city's open ring. */
  clearRing(box: CBCityBox): void {
    this.map.clear(box.ring);
  }

  private bringSideBack(): void {
    if (this.sideWaits) this.show = true;
    this.sideWaits = false;
  }

  sendMsgByOptType(option: number, { cityid }: CityEntry): void {
    this.clickedCity = cityid;
    if (option === CityOption.MARK) CBCityMarkPanel.getMe().openPanel(cityid);
    else if (option === CityOption.ATTACK_TIME) CBCityAttackTimePanel.getMe().openPanel(cityid);
    else if (option === CityOption.DETAIL) this.askToSee(ClanBattleCmd.RET_CITY_DETAIL, CBOptType.ET_CHECK, cityid);
    else if (option === CityOption.GUARD_DETAIL)
      this.askToSee(ClanBattleCmd.RET_CITY_GUARD_DETAIL, CBOptType.ET_GUARD, cityid);
    else if (option === CityOption.BID) this.askToSee(ClanBattleCmd.RET_BIDDING_INFO, CBOptType.ET_BID, cityid);
    else if (option === CityOption.RATTACK) this.order(CBOptType.ET_RATTACK, { parm1: cityid });
    else if (option === CityOption.ATTACK) this.askTeams(cityid, CBOptType.ET_ATTACK);
    else if (option === CityOption.GUARD) {
      this.reqCardInfo();
      this.askTeams(cityid, CBOptType.ET_EMENY);
    }
  }

  private askTeams(cityid: number, etype: number): void {
    this.askToSee(ClanBattleCmd.RET_BATTLE_TEAMS, etype, cityid);
  }

  /** Whether a hero may join the team for a city. */
  addCard(card: Card, cityId = this.clickedCity): boolean {
    const city = this.getCityInfoById(cityId);
    return city !== null && SysRef.clanBattleFormat.admits(card, city.tpl.heroNum[1]!);
  }

  reqSave(teams: readonly EditedTeam[], cityId = this.clickedCity): void {
    const city = this.getCityInfoById(cityId);
    const emenyTeams = city && SysRef.clanBattleFormat.formationOf(teams, city.tpl.heroNum[0]!);
    if (!emenyTeams) return;
    // whoever still looks at a city that has just been won guards it
    this.request(ClanBattleCmd.REQ_GUARD_FORAMTION, { cityId, isEmeny: this.isMyCity(cityId), emenyTeams });
  }

  // ---- what the war's screens send ----

  reqCardInfo(): void {
    this.ask(CBOptType.ET_BAG);
    this.ask(CBOptType.ET_CLAN_DISPATCH);
  }

  /** A question, by its `CBOptType`. */
  ask(etype: number, details?: Partly<pbClanWarQuery>): void {
    this.sendRpcNotice(ClanBattleCmd.REQ_CLAN_WAN_OPT, { etype, ...details });
  }

  /** What changes something, and isn't sent again before its result. */
  order(etype: number, details?: Partly<pbClanWarQuery>): boolean {
    return this.request(ClanBattleCmd.REQ_CLAN_WAN_OPT, { etype, ...details });
  }
}
