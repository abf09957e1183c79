import type { Answers, stSingleCardInfo } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { later } from '#gamePlay/later';
import { MyLogicData } from '../../../MyLogicData.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { BuyBagCode, CardCmd, CardOper, CardOperCode } from './CardCmd.ts';
import { CardTool } from './CardTool.ts';
import { Card } from './cardBase/Card.ts';
import { HeroStore } from './HeroStore.ts';

/** The player's heroes, and the page that shows them all. */
export class CardBagManager extends ManagerBase {
  private readonly heroes = new HeroStore();

  override initManager(): void {
    this.listen(CardCmd.MSG_BAG_INFO, this.takeAll);
    this.listen(CardCmd.MSG_CARD_UPDATE, this.takeOne);
    this.listen(CardCmd.MSG_DEL_CARD, this.dropSome);
    this.listen(CardCmd.MSG_EXTRA_INFO, this.takeLocks);
    this.listen(CardCmd.RET_BUY_BAG, this.takeSize);
    this.onResult(CardCmd.REQ_CARD_OPER, CardOperCode.DONE, this.operDone);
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

  // ---- what it hears ----

  /** Heroes that it has already stay the same objects: open screens hold them while the line comes back. */
  private takeAll({ cards, buyedtime, bagcount }: Answers['3.45']): void {
    const named = new Set<Id>(cards.map(({ cardonlyid }) => cardonlyid));
    for (const { OnlyID } of this.Cards) if (!named.has(OnlyID)) this.heroes.remove(OnlyID);
    for (const record of cards) this.keep(record);
    CardTool.summitData();
    this.setSize(bagcount, buyedtime);
    this.changed();
    this.sendCall(CardCmd.BAG_REFRESH);
  }

  private takeOne({ cardinfo }: Answers['3.46']): void {
    if (!cardinfo) return;
    const isNew = !this.CardDic.has(cardinfo.cardonlyid);
    const card = this.keep(cardinfo);
    if (!card) return;
    if (isNew) this.sendCall(CardCmd.BAG_REFRESH, { type: 'add', card });
    CardTool.summitData();
    later('cardMain'); // refresh(true, card), if that is the hero which it shows
    this.changed();
    this.sendCall(CardCmd.BAG_REFRESH, card);
  }

  /** One that this version's tables don't know can't be shown, and is left out. */
  private keep(record: stSingleCardInfo): Card | undefined {
    if (!CardTool.heroTables.baseStars.getTplInfo(record.cardid)) return undefined;
    let card = this.CardDic.get(record.cardonlyid);
    if (card) {
      if (card.CardID !== record.cardid) this.heroes.changed();
      card.refreshCardData(record);
    } else {
      card = new Card(record);
      this.heroes.add(card);
    }
    CardTool.checkSaveData(card);
    const data = MyLogicData.data!;
    data.maxStar = Math.max(data.maxStar, card.Star);
    return card;
  }

  private dropSome({ cardonlyid }: Answers['3.21']): void {
    for (const id of cardonlyid) this.heroes.remove(id);
    this.changed();
    this.sendCall(CardCmd.BAG_REFRESH);
  }

  private takeLocks({ alllockedcards }: Answers['3.123']): void {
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

  private takeSize({ thecode, finalherobagsize, finalbuytime }: Answers['3.37']): void {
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
    this.redraw();
  }
}
