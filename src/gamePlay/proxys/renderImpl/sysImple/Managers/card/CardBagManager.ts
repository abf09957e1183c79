import { clock, stopwatch } from '#engine';
import type {
  pbCardAbility,
  pbHeroOtherFuncInfo,
  stAllGotCard,
  stBuyHeroBagRet,
  stCardUpdate,
  stDelCards,
  stSingleCardInfo,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongbagUI } from '#ui/yingxiongbagUI';
import { Logger } from '#vesk/tools/log/Logger';
import { MyLogicData } from '../../../MyLogicData.ts';
import { Session } from '../../notices.ts';
import { RenderProxy } from '../../RenderProxy.ts';
import { SysRef } from '../../SysRef.ts';
import { FateCmd } from '../fate/FateCmd.ts';
import { inPlace } from '../inPlace.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { LevCrystalCmd } from '../levCrystal/LevCrystalCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { MapSwitchTool } from '../map/MapSwitchTool.ts';
import { MonCardActTip } from '../monCard/MonCardActTip.ts';
import { MessageBox } from '../Others/MessageBox.ts';
import { popIn } from '../Others/popIn.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CPChangeTip } from '../rolePortrait/CPChangeTip.ts';
import { RuneCmd } from '../rune/RuneCmd.ts';
import { SummonAniPanel } from '../summon/SummonAniPanel.ts';
import { GrimoiresCmd } from '../talent/grimoires/GrimoiresCmd.ts';
import { BadgeCmd } from './badge/BadgeCmd.ts';
import { inBagOrder } from './bagOrder.ts';
import { Camp } from './Camp.ts';
import { BuyBagCode, CardCmd, CardOper, CardOperCode } from './CardCmd.ts';
import { CardFrameManager } from './CardFrameManager.ts';
import { CardJob } from './CardJob.ts';
import { CardTool } from './CardTool.ts';
import { Card } from './cardBase/Card.ts';
import { CardPanel } from './cardMain/CardPanel.ts';
import { GODHOOD_CALLS } from './godHood/GodHoodCmd.ts';
import { HeroFilter } from './HeroFilter.ts';
import { HeroStore } from './HeroStore.ts';
import { CardBagTpl } from './tpl/CardBagTpl.ts';
import { UpStarSucPanel } from './UpStarSucPanel.ts';

const GRID_TO_CAMPS = 30;
/** For how many frames the red dots wait until a burst has passed: of items, of heroes, and of cells that a list makes. */
const CALM = { items: 20, heroes: 2, cells: 5 };
/** What powers that are worked out ahead may take of a frame, in ms. */
const SPARE = 3;
/** The banner of his power looks after so many ms whether anything else came with it, which it would cover. */
const PATIENCE = 100;

/** After these there may be something else for heroes to wear, or to be raised with. */
const STOCK_CALLS = [
  ItemCmd.UPDATE_BAG_ITEM,
  ItemCmd.UPDATE_WEALTH,
  'gemsChanged',
  RuneCmd.BAG_REFRESH,
  FateCmd.MSG_BAG_INFO,
  GrimoiresCmd.GRIMOIRES_BAG_REFRESH,
  BadgeCmd.UPDATA_BADGE,
  ...GODHOOD_CALLS,
] as const;

/** The player's heroes, and the page that shows them all. */
export class CardBagManager extends ManagerBase<yingxiongbagUI> {
  private readonly heroes = new HeroStore();
  /** The camps in which a hero of the main line-up has something to do. */
  private markedCamps = new Set<number>();
  private power = 0;
  /** The power that he knows of. */
  private toldPower = 0;
  private filter!: HeroFilter;

  constructor() {
    super(yingxiongbagUI);
  }

  override initManager(): void {
    const hub = CardFrameManager.getMe();
    this.setMasterManager(hub);
    TabNav.addCoInfo('tabCardFunc', 0, this, 'boxContent', undefined, hub);
    this.listen(CardCmd.MSG_BAG_INFO, this.takeAll);
    this.listen(CardCmd.MSG_CARD_UPDATE, this.takeOne);
    this.listen(CardCmd.MSG_DEL_CARD, this.dropSome);
    this.listen(CardCmd.MSG_EXTRA_INFO, this.takeLocks);
    this.listen(CardCmd.RET_BUY_BAG, this.takeSize);
    this.onResult(CardCmd.REQ_CARD_OPER, CardOperCode.DONE, this.operDone);
    this.listen(CardCmd.MSG_ABILITY, logAbility);
    this.listen([Session.ENTERED, ...STOCK_CALLS], () => clock.frameOnce(CALM.items, this, this.checkTipCard));
    this.listen(CardCmd.FORMAT_REFRESH, this.changed);
    // the heroes in its slots have the level that the highest lend them
    this.listen(LevCrystalCmd.CRYSTAL_REFRESH, this.redraw);
    this.listen(UINotice.FUNC_CONDITION_INITED, () => {
      for (const card of this.Cards) card.init();
    });
    this.listen([UINotice.MASTER_BASE_ATTRI_CHANGE, UINotice.MASTER_LEVEL_CHANGE], () =>
      CardTool.setPlayerLevel(MyLogicData.getLevel()),
    );
    this.listen(UINotice.MASTER_CP_CHANGE, ({ cp }) => {
      this.power = cp;
      this.powerChanged();
    });
    this.listen(UINotice.MAP_CHANGE, this.powerChanged);
    CardPanel.getMe(); // is there from the start
  }

  // ---- what others ask ----

  get Cards(): readonly Card[] {
    return this.heroes.all;
  }

  get CardDic(): ReadonlyMap<Id, Card> {
    return this.heroes.byOnlyId;
  }

  getCardsOfID(cardid: number): readonly Card[] {
    return this.Cards.filter(({ CardID }) => CardID === cardid);
  }

  getCardsOfCamp(camp: number): readonly Card[] {
    return this.heroes.ofCamp(camp);
  }

  /** Works the red dots out anew: those of the heroes, of their camps, and of the ways here. */
  checkTipCard(): void {
    const busy = this.Cards.filter((card) => SysRef.cardMain.checkTip(card));
    this.markedCamps = new Set(busy.flatMap((card) => [card.Camp, Camp.ALL]));
    for (const type of [RDType.CARD_BAG, RDType.CARD_ENTRANCE]) RDBinder.sendTip(this, type, busy.length > 0);
    this.refreshBagTips();
    clock.frameOnce(1, this, this.workAhead);
  }

  /** The page sorts heroes by their power: that of hundreds is worked out before it opens, a few in each frame. */
  private workAhead(from = 0): void {
    const { Cards } = this;
    const start = stopwatch();
    let next = from;
    while (next < Cards.length && stopwatch() - start < SPARE) void Cards[next++]!.Cp;
    if (next < Cards.length) clock.frameOnce(1, this, this.workAhead, next);
  }

  refreshBagTips(): void {
    if (!this.isOpen) return;
    const { listPar, listType } = this.view;
    listPar.eachCell((cell) => cell.showTip());
    listType.cells.forEach((cell, i) => {
      cell.getChild('tip')!.visible = this.markedCamps.has(Camp.allCampArr[i]!);
    });
  }

  // ---- what it hears ----

  /** Heroes that it has already stay the same objects: open screens hold them while the line comes back. */
  private takeAll({ cards, buyedtime, bagcount }: stAllGotCard): void {
    const named = new Set<Id>(cards.map(({ cardonlyid }) => cardonlyid));
    for (const { OnlyID } of this.Cards) if (!named.has(OnlyID)) this.heroes.remove(OnlyID);
    for (const record of cards) this.keep(record);
    CardTool.summitData();
    this.setSize(bagcount, buyedtime);
    this.changed();
    this.sendCall(CardCmd.BAG_REFRESH);
  }

  private takeOne({ cardinfo }: stCardUpdate): void {
    if (!cardinfo) return;
    const isNew = !this.CardDic.has(cardinfo.cardonlyid);
    const card = this.keep(cardinfo);
    if (!card) return;
    if (isNew) this.sendCall(CardCmd.BAG_REFRESH, { type: 'add', card });
    CardTool.summitData();
    this.changed();
    this.sendCall(CardCmd.BAG_REFRESH, card);
  }

  /** One that this version's tables don't know can't be shown, and is left out. */
  private keep(record: stSingleCardInfo): Card | undefined {
    if (!BaseStarTpl.get(record.cardid)) return undefined;
    let card = this.CardDic.get(record.cardonlyid);
    if (card) {
      const isAnother = card.CardID !== record.cardid;
      if (isAnother) this.heroes.changed();
      // after a lost line all of them come again, and most are as they were
      if (JSON.stringify(record) !== JSON.stringify(card.Data)) card.refreshCardData(record);
      if (isAnother) SysRef.cardLibraManager.onBagRefresh();
    } else {
      card = new Card(record);
      this.heroes.add(card);
    }
    CardTool.checkSaveData(card);
    const data = MyLogicData.data!;
    data.maxStar = Math.max(data.maxStar, card.Star);
    return card;
  }

  private dropSome({ cardonlyid }: stDelCards): void {
    for (const id of cardonlyid) this.heroes.remove(id);
    this.changed();
    this.sendCall(CardCmd.BAG_REFRESH);
  }

  private takeLocks({ alllockedcards }: pbHeroOtherFuncInfo): void {
    const locked = new Set<Id>(alllockedcards);
    for (const card of this.Cards) card.locked = locked.has(card.OnlyID);
    this.redraw();
  }

  private operDone({ p1, p2 }: OperResult): void {
    const oper = Number(p1);
    if (oper !== CardOper.LOCK && oper !== CardOper.UNLOCK) {
      SendMsgTools.message('操作成功');
      return;
    }
    const locked = oper === CardOper.LOCK;
    SendMsgTools.message(locked ? '已上锁' : '已解锁');
    const card = this.CardDic.get(Number(p2));
    if (!card) return;
    card.locked = locked;
    this.sendCall(CardCmd.CARD_REFRESH, { onlyid: card.OnlyID });
    this.redraw();
  }

  private takeSize({ thecode, finalherobagsize, finalbuytime }: stBuyHeroBagRet): void {
    SendMsgTools.msgByOper(CardCmd.RET_BUY_BAG, thecode);
    if (thecode === BuyBagCode.BOUGHT || thecode === BuyBagCode.CHANGED_BY_VIP)
      this.setSize(finalherobagsize, finalbuytime);
  }

  private setSize(size: number, purchases: number): void {
    const data = MyLogicData.data!;
    data.BagSize = size;
    data.BagBuyTime = purchases;
    this.redraw();
  }

  private changed(): void {
    clock.frameOnce(CALM.heroes, this, this.checkTipCard);
    this.redraw();
  }

  private powerChanged(): void {
    clock.once(PATIENCE, this, this.tellPower, false);
  }

  /**
   * What rises during a battle is told when he is back, and what comes with something else to read after that. One popup
   * may follow another, and what he has asked for may bring one, so the way has to be free twice.
   */
  private tellPower(wasFree: boolean): void {
    const { power, toldPower } = this;
    if (power === toldPower || !MapSwitchTool.checkCanShowCP()) return;
    const isFree = !this.isReading && !RenderProxy.getInstance().requests.isWaiting;
    if (!isFree || !wasFree) {
      clock.once(PATIENCE, this, this.tellPower, isFree);
      return;
    }
    this.toldPower = power;
    if (!toldPower || power < toldPower) return;
    CPChangeTip.getMe().showCPChange(toldPower, power);
    clock.frameLoop(1, this, this.makeWay);
  }

  /** There is something else to read, which the banner would cover. */
  private get isReading(): boolean {
    const others = [UpStarSucPanel.getMe(), MonCardActTip.getMe(), SummonAniPanel.getMe()];
    const hasNews = SysRef.levChange.celebrates || ItemGetPanel.getMe().isUnread;
    return hasNews || others.some(({ isOpenOrComing }) => isOpenOrComing);
  }

  /** Who is quick has the next thing to read before the banner is gone. */
  private makeWay(): void {
    const banner = CPChangeTip.getMe();
    if (this.isReading) banner.closeMe();
    if (!banner.isOpenOrComing) clock.cancel(this, this.makeWay);
  }

  // ---- the page ----

  override initPanel(): void {
    const { view } = this;
    this.filter = new HeroFilter(view, { camp: () => this.showCamp(), job: () => this.showFromTop() });
    view.btnAddGrid.on('tap', this, this.offerPlaces);
    view.btnHot.on('tap', this, () => SysRef.openMe('HotPanel'));
    CardFrameManager.getMe().view.on('resize', this, this.redraw);
  }

  override afterOpen(): void {
    const { listType } = this.view;
    listType.selectedIndex = -1;
    // the list comes first, with the dots that are known
    clock.frameOnce(CALM.cells, this, this.checkTipCard);
    listType.selectedIndex = 0;
    this.filter.setDrawer(false);
  }

  override afterClose(): void {
    this.filter.clear();
  }

  override draw(): void {
    const { view } = this;
    const { camp, job } = this.filter;
    this.fit();
    view.labGrid.text = `${this.Cards.length}/${MyLogicData.data!.BagSize}`;
    view.btnAddGrid.visible = nextPurchase() !== undefined;
    if (camp === undefined) return;

    const heroes = this.getCardsOfCamp(camp).filter((card) => job === CardJob.NONE || card.Job === job);
    const cards = inPlace(view.listPar.array, inBagOrder(heroes));
    this.heroes.link(cards);
    view.listPar.array = cards;
    view.boxEmptyTip.visible = cards.length === 0;
  }

  private fit(): void {
    const { view } = this;
    const hub = CardFrameManager.getMe();
    view.height = hub.view.height;
    hub.adaptCampTab(view.boxType);
    view.listPar.height = view.boxType.y - view.listPar.y - GRID_TO_CAMPS;
  }

  /** Puts them in order. */
  private showFromTop(): void {
    const { listPar } = this.view;
    listPar.array = [];
    this.draw();
    listPar.scrollTo(0);
  }

  private showCamp(): void {
    this.showFromTop();
    popIn(this.view.listPar);
  }

  // ---- what it sends ----

  offerPlaces(): MessageBox | undefined {
    const row = nextPurchase();
    // each purchase raises the price of the next
    if (!row || this.isOnItsWay(CardCmd.REQ_BUY_BAG)) return undefined;
    const question = `{c:bebebe 是否花费}{c:d93c3c ${row.cost}钻石}{c:bebebe 扩充${row.grid}个英雄位置数量上限}`;
    return MessageBox.showMsg(StrTools.formatHTML(question), () =>
      this.request(CardCmd.REQ_BUY_BAG, undefined, CardCmd.RET_BUY_BAG),
    );
  }
}

const nextPurchase = () => CardBagTpl.peek(MyLogicData.data!.BagBuyTime + 1);

function logAbility({ cardonlyid, fightscore, abi }: pbCardAbility): void {
  const log = (text: string) => Logger.getMe().debug(`onlyid ${cardonlyid}   ${text}`);
  log(`cp->${fightscore}`);
  for (const [type, value] of abi?.valuedetail.entries() ?? []) {
    if (value && AttrType.showAttr(type)) log(`type->${type}   value->${value}`);
  }
}
