import type {
  CountryFenghao,
  pbClanWarReturnClanDispatchInfo,
  pbClanWarSyancHeroBags,
  pbReturnClanWarMainUI,
  stClanWarCity,
  stClanWarHero,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import type { guildPKUI } from '#ui/guildPKUI';
import { Card } from '../../card/cardBase/Card.ts';
import { getHireOnlyID } from '../../card/hiredHeroes.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { MyClanData } from '../MyClanData.ts';
import { CBTools } from './CBTools.ts';
import type { Outlook, Viewer } from './city/cityOptions.ts';
import { type CityEntry, counterOf, isClaimedBy } from './city/cityRecords.ts';
import { huntBonusOf } from './clan/titleRules.ts';
import { WarGp } from './cmd/ClanBattleCmd.ts';
import { adjoining, convoyAt, mayCarryCountry, Stage, stageAt } from './warRules.ts';

const ascending = (ids: Iterable<number>): ReadonlySet<number> => new Set([...ids].sort((a, b) => a - b));

/** What the server has told of the war. All of its screens ask here, through `SysRef.clanBattleManager`. */
export abstract class WarStore extends ManagerBase<guildPKUI> {
  protected readonly cities = new Map<number, CityEntry>();
  protected standing?: pbReturnClanWarMainUI;
  private mine: ReadonlySet<number> = new Set();
  private adjoins: ReadonlySet<number> = new Set();
  private own: readonly Card[] = [];
  private entrusted: readonly Card[] = [];
  /** By hero. Whoever has an older copy of one, as an open editor does, knows what has become of him. */
  private readonly services = new Map<Id, NonNullable<Card['clanWar']>>();
  protected titles: readonly CountryFenghao[] = [];

  private readonly parameter = (id: number) => this.getGpV(id);

  // ---- what it is told ----

  protected keepMap(map: pbReturnClanWarMainUI): void {
    this.standing = map;
    this.keepCities(map.cities);
    this.sortOut(map.cities);
  }

  protected keepChanges(changed: readonly stClanWarCity[]): void {
    this.keepCities(changed);
    this.sortOut([...this.cities.values()].map(({ info }) => info));
  }

  private keepCities(records: readonly stClanWarCity[]): void {
    for (const info of records) {
      const [known, tpl] = [this.cities.get(info.nId), CBTools.getCityTplById(info.nId)];
      if (known) known.info = info;
      else if (tpl) this.cities.set(info.nId, { cityid: info.nId, tpl, info });
    }
  }

  private sortOut(records: readonly stClanWarCity[]): void {
    const held = records.flatMap(
      ({ nId, right }) => (right?.clanId === MyClanData.CalnId && CBTools.getCityTplById(nId)) || [],
    );
    this.mine = ascending(held.map(({ id }) => id));
    this.adjoins = ascending(adjoining(held, [...CBTools.cityTpl.values()]));
  }

  protected keepHeroes({ cards }: pbClanWarSyancHeroBags): void {
    this.own = cards.flatMap((hero) => this.enlist(hero) ?? []);
  }

  /** Officers may field the heroes that the others have entrusted. Of his own it may be the first news that one is out. */
  protected keepEntrusted({ dispatch }: pbClanWarReturnClanDispatchInfo): void {
    const myId = MyLogicData.data?.OnlyId;
    for (const { info, lock, resVal } of dispatch.find((one) => one.playerOnlyid === myId)?.cards ?? []) {
      const state = this.own.find(({ OnlyID }) => OnlyID === info?.cardonlyid)?.clanWar;
      if (state) Object.assign(state, { lock, resVal, resTmpVal: resVal });
    }
    const others = MyClanData.isMaster() ? dispatch.filter((one) => one.playerOnlyid !== myId) : [];
    this.entrusted = others.flatMap(({ playerOnlyid, cards }) =>
      cards.flatMap((hero) => this.enlist(hero, playerOnlyid) ?? []),
    );
  }

  private enlist({ info, lock, resVal }: stClanWarHero, lender?: Id): Card | undefined {
    if (!info) return undefined;
    const card = new Card(lender ? { ...info, cardonlyid: getHireOnlyID(info.cardonlyid, lender) } : info);
    if (lender) card.playerOnlyID = lender;
    const maxVal = this.getGpV(WarGp.ACTION_POINTS);
    const service = this.services.get(card.OnlyID) ?? {};
    this.services.set(card.OnlyID, service);
    card.clanWar = Object.assign(service, { lock, resVal, resTmpVal: resVal, maxVal, dispatch: lender !== undefined });
    return card;
  }

  // ---- the cities ----

  getCityInfoById(cityId: number): CityEntry | null {
    return this.cities.get(cityId) ?? null;
  }

  /** The ids of the guild's cities, and of those that adjoin any of them; both rising. */
  get myCityObj(): ReadonlySet<number> {
    return this.mine;
  }
  get adjoinCityObj(): ReadonlySet<number> {
    return this.adjoins;
  }

  isMyCity(cityId: number): boolean {
    return this.mine.has(cityId);
  }

  isAdjoinCity(cityId: number): boolean {
    return this.adjoins.has(cityId);
  }

  /** The guild's own. */
  get myCities(): CityEntry[] {
    return [...this.mine].flatMap((id) => this.cities.get(id) ?? []);
  }

  /** Those of others that it can reach. */
  get neighbours(): CityEntry[] {
    return [...this.adjoins].flatMap((id) => (!this.isMyCity(id) && this.cities.get(id)) || []);
  }

  get viewer(): Viewer {
    return {
      stage: this.stage,
      guild: MyClanData.CalnId,
      isLeader: MyClanData.isMaster(),
      canBid: this.canBidding(),
    };
  }

  /** Whether it fights over a city, or holds it: a counter-attack has to be started first. */
  maySendTeam({ cityid, info }: CityEntry): boolean {
    const counter = counterOf(info);
    const attacks =
      info.left?.clanId === MyClanData.CalnId && (counter?.guild !== MyClanData.CalnId || counter.time > 0);
    return attacks || this.isMyCity(cityid);
  }

  outlookOn(cityId: number): Outlook {
    const relation = this.isMyCity(cityId) ? 'mine' : this.isAdjoinCity(cityId) ? 'adjoining' : 'other';
    return { ...this.viewer, relation };
  }

  getBidCityCnt(): number {
    const claimed = [...this.cities.values()].filter(({ info }) => isClaimedBy(info, MyClanData.CalnId));
    return Math.min(claimed.length, this.getGpV(WarGp.BIDS_A_DAY));
  }

  canBidding(): boolean {
    return this.getBidCityCnt() < this.getGpV(WarGp.BIDS_A_DAY);
  }

  // ---- the guild ----

  /** Its writs, with which it bids. */
  get myClanBidRes(): number {
    return Number(this.standing?.myClanBidRes ?? 0);
  }
  /** Its war points. */
  get myClanRes(): number {
    return Number(this.standing?.myClanRes ?? 0);
  }
  /** Its activity. */
  get myClanTaskVal(): number {
    return Number(this.standing?.myClanTaskVal ?? 0);
  }
  get myKillNum(): number {
    return this.standing?.myKillNum ?? 0;
  }

  /** What the player's title in its country adds to his idle hunt, in ten-thousandths. */
  getHuntBonus(kind: number): number {
    const ownTitles = this.titles.find(({ clanId }) => clanId === MyClanData.CalnId)?.members ?? [];
    return huntBonusOf(ownTitles, MyLogicData.data?.OnlyId ?? 0, kind);
  }

  /** The city of its country. */
  get myCountry(): stClanWarCity | null {
    return this.myCities.find(({ info }) => info.country?.clanId === MyClanData.CalnId)?.info ?? null;
  }

  /** The cities on which it may found one. */
  get canBuildArr(): number[] {
    if (this.myCountry) return [];
    const anotherExists = [...this.cities.values()].some(({ info }) => info.country?.clanId);
    return this.myCities.filter(({ tpl }) => mayCarryCountry(tpl, anotherExists)).map(({ cityid }) => cityid);
  }

  get isBuild(): boolean {
    return MyClanData.isMaster() && this.stage !== Stage.COMBAT && this.canBuildArr.length > 0;
  }

  // ---- the heroes ----

  /** The player's, each with its `clanWar` record. */
  get cards(): readonly Card[] {
    return this.own;
  }

  /** And behind them those that he may field of others. */
  get allCards(): readonly Card[] {
    return [...this.own, ...this.entrusted];
  }

  // ---- the day ----

  get stage(): Stage {
    return this.getStageByTime(serverTime());
  }

  /** Whether members may choose whom they entrust to the guild. */
  get mayEntrust(): boolean {
    return this.stage === Stage.DECLARE;
  }

  getStageByTime(seconds: number): Stage {
    return stageAt(seconds, this.parameter).stage;
  }

  /** The seconds that are left of it. */
  getStageTime(): number {
    return stageAt(serverTime(), this.parameter).end - serverTime();
  }

  /** Whether convoys may set out. */
  get isTransport(): boolean {
    return convoyAt(serverTime(), this.parameter).isTransport;
  }

  get isRaid(): boolean {
    return convoyAt(serverTime(), this.parameter).isRaid;
  }
}
