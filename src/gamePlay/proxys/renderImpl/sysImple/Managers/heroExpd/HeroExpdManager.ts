import type {
  RequestBody,
  RequestId,
  stExpeditionCustomData,
  stSyncExpeditionData,
  stSyncExpeditionRareItem,
  stSyncHeroList,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { yuanzheng1UI } from '#ui/yuanzheng1UI';
import { SysRef } from '../../SysRef.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellTooFew } from '../shop/money.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { ExpdMap } from './ExpdMap.ts';
import { areBetter, expeditionHeroes } from './expdHeroes.ts';
import { mayMove, type Spot, takenOn } from './expdRules.ts';
import { HExpdBuffSelector } from './HExpdBuffSelector.ts';
import { HExpdRelivePanel } from './HExpdRelivePanel.ts';
import { HExpdShopPanel } from './HExpdShopPanel.ts';
import { HExpdStagePanel } from './HExpdStagePanel.ts';
import { HExpdStageType, StageState } from './HExpdStageType.ts';
import { HExpdTavernPanel } from './HExpdTavernPanel.ts';
import { ExpdCode, ExpdParam, ExpdResetCode, HeroExpdCmd, HeroListType, SWEEP_ITEM } from './HeroExpdCmd.ts';
import { HeroExpdLevPanel } from './HeroExpdLevPanel.ts';
import { HExpdBuffTpl } from './tpl/HExpdBuffTpl.ts';
import { HExpdTpl } from './tpl/HExpdTpl.ts';

const Text = { RESET: 1074, SWEEP: 1553, ALL_CLEARED: 1561 };
const DOT = genType(FunID.HERO_EXPEDITION, 0);
const LAST_FLOOR = 3;
const HUB_ACTION = 1;

export interface Buff {
  /** Its place among those that are owned, or offered. */
  index: number;
  tpl: HExpdBuffTpl;
  buffCnt?: number;
}

function buffsOf(ids: readonly number[]): Buff[] {
  return ids.flatMap((id, index) => {
    const tpl = HExpdBuffTpl.get(id);
    return tpl ? { index, tpl } : [];
  });
}

/** The hero expedition: a way up through floors of stages, on which heroes keep their wounds from fight to fight. */
export class HeroExpdManager extends ManagerBase<yuanzheng1UI> {
  info?: stSyncExpeditionData;
  buffInfo?: stSyncExpeditionRareItem;

  /** The stage that he has tapped last. What he hears of another one opens no window any more. */
  sought?: Spot;

  private heroes?: stSyncHeroList;
  private cards?: Card[];
  /** The kind of stage on which he has just come, until he hears how his heroes are there. */
  private arrival?: number;
  private resetAt = 0;
  private map?: ExpdMap;

  constructor() {
    super(yuanzheng1UI, {
      atlas: 'yuanzheng.json',
      funcId: FunID.HERO_EXPEDITION,
      friends: () => [SysRef.trainingManager],
      forToday: true,
    });
  }

  override initManager(): void {
    SysRef.trainingManager.registerSysMan(FunID.HERO_EXPEDITION, this, DOT);
    this.listen(HeroExpdCmd.UPDATE_INFO, this.takeInfo);
    this.listen(HeroExpdCmd.UPDATE_HEROS, this.takeHeroes);
    this.listen(HeroExpdCmd.UPDATE_BUFF, this.takeBuffs);
    // one who was looked at on the way may have been raised there
    this.listen(CardCmd.BAG_REFRESH, () => (this.cards = undefined));
    // an answer that comes after the map was left opens nothing
    this.listen(
      HeroExpdCmd.INFO_STAGE,
      (foe) =>
        this.isSought(foe.subId, foe.pos) &&
        this.isWhereAsked(HeroExpdCmd.REQ_STAGE_INFO) &&
        HExpdStagePanel.getMe().showStageInfo(foe),
    );
    this.listen(
      HeroExpdCmd.UPDATE_SHOP_ITEMS,
      (offer) => this.isOpen && this.isSought(offer.subID, offer.pos) && HExpdShopPanel.getMe().checkShowGoods(offer),
    );
    this.listen(
      HeroExpdCmd.UPDATE_TAVERN,
      (offer) =>
        this.isSought(offer.subId, offer.pos) &&
        this.isWhereAsked(HeroExpdCmd.REQ_TAVERN_INFO) &&
        HExpdTavernPanel.getMe().open(offer),
    );
    this.listen([UINotice.MASTER_LEVEL_CHANGE, UINotice.VIP_LEV_CHANGE], () => {
      RDBinder.recheck(this);
      this.redraw();
    });
    this.onResult(HeroExpdCmd.REQ_HEROEXPD_RESET, ExpdResetCode.DONE, this.leaveReset);
    RDBinder.watch(this, DOT, () => this.invites);
  }

  // ---- what its screens ask ----

  /** The difficulty of the run, or 0. */
  get stageLev(): number {
    return this.info?.nModel ?? 0;
  }

  get curLev(): number {
    return this.info?.nSubID ?? 0;
  }

  get floor(): readonly (readonly stExpeditionCustomData[])[] {
    return this.info?.Layers.map(({ info }) => info) ?? [];
  }

  /** Whether the run is over. */
  get disposeEff(): boolean {
    const last = this.getdifTpls(this.stageLev).at(-1);
    return last !== undefined && this.info!.nID >= last.id;
  }

  /** How often the difficulty of the run has been cleared. */
  get clears(): number {
    return Number(this.info?.doneLog[this.stageLev - 1]?.itemcount ?? 0);
  }

  get maySweep(): boolean {
    return this.clears > 0 && MyLogicData.VipLev >= this.getGpV(ExpdParam.SWEEP_VIP);
  }

  /** Whether a stage waits: a buff hasn't been picked yet, or a shop not been left. */
  get isHeldUp(): boolean {
    return this.floor.some((row) => row.some(({ nState }) => nState === StageState.BEGUN));
  }

  get cardVec(): Card[] {
    this.cards ??= this.heroes && expeditionHeroes(this.heroes, this.getGpV(ExpdParam.LEAST_LEVEL));
    return this.cards ?? [];
  }

  get gotBuffs(): Buff[] {
    const owned = buffsOf(this.buffInfo?.allItems ?? []);
    return owned.flatMap((buff) => {
      const same = owned.filter(({ tpl }) => tpl.id === buff.tpl.id);
      return same[0] === buff ? { ...buff, buffCnt: same.length } : [];
    });
  }

  get canGetBuffs(): Buff[] {
    return buffsOf(this.buffInfo?.waitGetItems ?? []);
  }

  gotBuffHas(group: number): number {
    return buffsOf(this.buffInfo?.allItems ?? []).filter(({ tpl }) => tpl.grpID === group).length;
  }

  getdifTpls(difficulty: number): HExpdTpl[] {
    return HExpdTpl.all.filter(({ dif }) => dif === difficulty);
  }

  getStageData(lev: number, pos: number): stExpeditionCustomData | undefined {
    return this.floor[lev - 1]?.[pos];
  }

  checkCanMove2(lev: number, pos: number): boolean {
    return mayMove(this.floor, this.curLev, { lev, pos });
  }

  /** The same for who wants to go there now, and hears it if he can't. */
  leadsTo(lev: number, pos: number): boolean {
    const isNext = this.checkCanMove2(lev, pos);
    if (!isNext) SendMsgTools.msgByOper(HeroExpdCmd.REFUSAL, ExpdCode.OUT_OF_REACH);
    return isNext;
  }

  /** An unfinished run calls only until the map has been seen. */
  private get invites(): boolean {
    const { info } = this;
    if (!info || !SysRef.funcopenManager.sysAvailable(FunID.HERO_EXPEDITION)) return false;
    const isUnfinished = !info.nModel || info.nIndex < LAST_FLOOR || info.nSubID < info.Layers.length - 1;
    return (isUnfinished && !this.map) || (this.maySweep && info.nresetcount > 0);
  }

  // ---- what it hears ----

  private isSought(lev: number, pos: number): boolean {
    return this.sought?.lev === lev && this.sought.pos === pos;
  }

  private takeInfo(info: stSyncExpeditionData): void {
    const hasMoved = this.info !== undefined && info.nSubID > this.curLev;
    this.info = info;
    const { lev, pos } = takenOn(this.floor, this.curLev);
    if (hasMoved) this.arrival = this.getStageData(lev, pos)?.nType;
    this.resetAt = serverTime() + info.nSecVal;
    RDBinder.recheck(this);
    this.redraw();
  }

  private takeHeroes(list: stSyncHeroList): void {
    if (list.funcType !== HeroListType.HERO_EXPD) return;
    const joined = this.heroes ? list.hireHrros.length - this.heroes.hireHrros.length : 0;
    if (this.heroes && areBetter(this.heroes, list)) this.tellRest();
    this.arrival = undefined;
    this.heroes = list;
    this.cards = undefined;
    // the hired are the last
    if (joined > 0) for (const { Name } of this.cardVec.slice(-joined)) SendMsgTools.message(`${Name}加入了远征`);
    HExpdRelivePanel.getMe().redraw();
  }

  /** The window in which the player has chosen to rest has closed by now. */
  private tellRest(): void {
    if (this.arrival === HExpdStageType.FUNTAIN) SendMsgTools.message('存活英雄的生命已恢复');
    else if (this.arrival === HExpdStageType.REVIVE) SendMsgTools.message('阵亡英雄已复活');
  }

  private takeBuffs(buffs: stSyncExpeditionRareItem): void {
    this.buffInfo = buffs;
    // who comes back to a stage before his choice is told would be offered the same once more
    if (!buffs.waitGetItems.length) HExpdBuffSelector.getMe().closeMe();
    else if (this.isOpen) HExpdBuffSelector.getMe().openMe();
  }

  // ---- what it shows ----

  /** The way in: the map, or the choice of a difficulty while there is none. Who lacks what its shop sells comes there. */
  enter(sought?: number): void {
    const { shopManager } = SysRef;
    if (shopManager.sells(ShopID.EXPD, sought)) shopManager.openByShopID(ShopID.EXPD);
    else if (this.stageLev) this.openMe();
    else HeroExpdLevPanel.getMe().openMe();
  }

  override beforeOpen(): boolean {
    return !SysRef.heroExpdField.openByCombating() && super.beforeOpen();
  }

  override initPanel(): void {
    this.map = new ExpdMap(this.view, this);
    RDBinder.recheck(this);
  }

  override afterOpen(): void {
    this.view.ani1.play({ loop: true });
  }

  override askServer(): void {
    this.sendRpcNotice(HeroExpdCmd.REQ_UPDATE_INFO);
  }

  override draw(): void {
    if (this.info) this.map!.draw(this.info, this.resetAt);
  }

  override afterClose(): void {
    this.map?.rest();
  }

  // ---- what it sends ----

  /** A step of the run. It rests until the run has changed, or the step was refused. */
  act<Cmd extends RequestId>(cmd: Cmd, body?: RequestBody<Cmd>): boolean {
    return this.request(cmd, body, [HeroExpdCmd.UPDATE_INFO, HeroExpdCmd.REFUSAL]);
  }

  /** `parm` is the hero that is hired in a tavern. */
  sendMove2(subId: number, pos: number, parm: Id = 0): void {
    this.act(HeroExpdCmd.REQ_MOVE, { subId, pos, parm });
  }

  choose(nModel: number): void {
    if (this.act(HeroExpdCmd.REQ_SEL_LEV, { nModel })) this.openMe();
  }

  /** The map has nothing to show any more. */
  private leaveReset(): void {
    if (!this.isOpen) return;
    this.closeMe();
    GameAction.doAction(HUB_ACTION);
  }

  reqReset(): void {
    const resets = this.info!.nresetcount;
    if (!resets) {
      SendMsgTools.msgByOper(HeroExpdCmd.REQ_HEROEXPD_RESET, ExpdResetCode.NONE_LEFT);
      return;
    }
    MessageBox.showMsg(StrTools.formatHTMLById(Text.RESET, [resets]), () =>
      this.request(HeroExpdCmd.REQ_HEROEXPD_RESET),
    );
  }

  reqSweep(): void {
    const held = CoinType.getItemNum(SWEEP_ITEM);
    const sweep = () => (held ? this.act(HeroExpdCmd.REQ_SWEEP) : tellTooFew(SWEEP_ITEM));
    if (this.disposeEff) SendMsgTools.msgByID(Text.ALL_CLEARED);
    else if (this.isHeldUp) SendMsgTools.msgByOper(HeroExpdCmd.REFUSAL, ExpdCode.STAGE_UNFINISHED);
    else MessageBox.showMsg(StrTools.formatHTMLById(Text.SWEEP, [held]), sweep);
  }
}
