import type { stSyncFatePackage } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { yunshi5UI } from '#ui/yunshi5UI';
import { MyLogicData } from '../../../MyLogicData.ts';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { bagCards } from '../card/bagQueries.ts';
import { CardCmd } from '../card/CardCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { isInCrystal } from '../card/cardBase/holds.ts';
import { HeroPage, HeroTab } from '../card/cardMain/HeroPage.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { FateAttrPanel } from './FateAttrPanel.ts';
import { FateCmd, FateParam } from './FateCmd.ts';
import { byWorth, entriesOf, type FateEntry, type ShownFate } from './FateEntry.ts';
import { FateLibraryManager } from './FateLibraryManager.ts';
import { FateTips } from './FateTips.ts';
import { copiesFor, type Fate, nextStarOf, wearObstacle } from './fateRules.ts';
import { getFateGrid } from './freeSlots.ts';
import { isSlotOpen, SlotSystem, slotRows } from './heroSlots.ts';
import type { FateGridTpl } from './tpl/FateGridTpl.ts';

/** In the slots before this one a fate of the fairies doesn't count for the summary. */
const FIRST_FAIRY_SLOT = 4;
const SLOTS = [1, 2, 3, 4, 5, 6] as const;

const fatesAreOpen = () => SysRef.funcopenManager.sysAvailable(FunID.FATE);

/** All the player's fates, and the page of a hero on which six of them are worn. */
export class FateManager extends HeroPage<yunshi5UI> {
  private bag: ReadonlyMap<number, Fate> = new Map();
  /** Of each kind in the bag, how many have no star and may be taken in: red dots go by these, not by every copy. */
  private copies = new Map<number, number>();
  /** Made anew when somebody asks after a hero has changed. */
  private wornIndex?: Map<number, { fate: Fate; card: Card }>;

  constructor() {
    super(yunshi5UI, HeroTab.FATE, { free: true, funcId: FunID.FATE });
  }

  override initManager(): void {
    this.listen(FateCmd.MSG_BAG_INFO, this.takeBag);
    this.listen(FateCmd.REQ_UP_STAR, ({ code }) => SendMsgTools.msgByOper(FateCmd.REQ_UP_STAR, code));
    this.listen([CardCmd.CARD_REFRESH, CardCmd.BAG_REFRESH], () => {
      this.wornIndex = undefined;
    });
    // a day of the server may open a slot, a level the fates themselves
    this.listen([Session.NEW_DAY, UINotice.PLAYER_LEVEL_CHANGE], () => SysRef.cardMain.refresh());
  }

  private takeBag({ infos }: stSyncFatePackage): void {
    this.bag = new Map(infos.map((fate) => [fate.onlyId, fate]));
    this.copies = new Map();
    for (const { baseId, starlv } of infos) this.copies.set(baseId, this.copiesOf(baseId) + Number(!starlv));
    SysRef.cardMain.refresh();
  }

  // ---- the fates ----

  get Bag(): ReadonlyMap<number, Fate> {
    return this.bag;
  }

  /** Those that nobody wears, nor is about to, the best first. */
  get BagInfo(): { list: FateEntry[]; maxsize: number } {
    const isLoose = ({ onlyId }: Fate) =>
      !this.is_equiped(onlyId) && !this.isOnItsWay(FateCmd.REQ_TAKE_ON_FATE, { item64Id: onlyId });
    const list = entriesOf([...this.bag.values()].filter(isLoose));
    return { list: list.sort(byWorth), maxsize: this.getGpV(FateParam.CAPACITY) };
  }

  get isFull(): boolean {
    const { list, maxsize } = this.BagInfo;
    return list.length >= maxsize;
  }

  /** With those that are worn before them. */
  getAllBagInfo(): FateEntry[] {
    const worn = entriesOf([...this.worn.values()].map(({ fate }) => fate));
    return [worn, this.BagInfo.list].flatMap((part) =>
      part.sort(
        ({ item: a, data: x }, { item: b, data: y }) =>
          b.quality - a.quality || y.level - x.level || y.expVal - x.expVal || y.baseId - x.baseId,
      ),
    );
  }

  /** A fate as it is now, worn or not. */
  getInfoById(onlyId: number): FateEntry | undefined {
    const fate = this.bag.get(onlyId) ?? this.worn.get(onlyId)?.fate;
    return entriesOf(fate ? [fate] : [])[0];
  }

  is_equiped(onlyId: number): boolean {
    return this.worn.has(onlyId);
  }

  /** Which of the player's heroes wears it. */
  fateInCard(onlyId: number): Card | undefined {
    return this.worn.get(onlyId)?.card;
  }

  get openGrid(): readonly FateGridTpl[] {
    return slotRows(SlotSystem.FATE);
  }

  /** Of anybody's hero. */
  slotsOf(card: Card) {
    const worn = entriesOf(card.Fates);
    return this.openGrid.map((row) => ({
      card,
      row,
      lock: !isSlotOpen(row, card.hero, MyLogicData.data!.openSrvDay),
      entry: worn.find(({ data }) => data.cellIndex === row.gid),
    }));
  }

  private get worn() {
    // what a hero in the crystal wears is only lent to it
    this.wornIndex ??= new Map(
      bagCards()
        .filter((card) => !isInCrystal(card))
        .flatMap((card) => card.Fates.map((fate) => [fate.onlyId, { fate, card }] as const)),
    );
    return this.wornIndex;
  }

  /** For cells, which the tip itself is made of. */
  showTip(fate: ShownFate): void {
    FateTips.getMe().peek(fate);
  }

  // ---- requests ----

  /** Why a fate can't go into a slot of the hero on the page, beside those in the others: a `FateCode`, 0 if it can. */
  obstacleTo({ baseId }: Fate, pos: number): number {
    const others = this.card?.Fates.filter(({ cellIndex }) => cellIndex !== pos) ?? [];
    return wearObstacle(baseId, others);
  }

  /** For the hero on the page. What is in the slot goes into the bag. */
  reqtTakeOn(onlyId: number, pos: number): void {
    if (!this.card) return;
    const wish = { item64Id: onlyId, pos, cardonlyid: Number(this.card.OnlyID) };
    this.request(FateCmd.REQ_TAKE_ON_FATE, wish, FateCmd.RET_FATE_ERROR);
  }

  reqTakeOff(onlyId: number, wearer: Id | undefined = this.card?.OnlyID): void {
    if (!wearer) return;
    this.request(FateCmd.REQ_TAKE_OFF_FATE, { cardonlyid: Number(wearer), fateonlyid: onlyId }, FateCmd.RET_FATE_ERROR);
  }

  // ---- red dots ----

  private copiesOf(fateId: number): number {
    return this.copies.get(fateId) ?? 0;
  }

  /** Whether a fate has the level for its next star, and the bag the copies. */
  canStarUp(fate: Fate): boolean {
    const next = nextStarOf(fate);
    const copies = this.copiesOf(fate.baseId) - Number(this.bag.has(fate.onlyId) && !fate.starlv);
    return next !== undefined && fate.level >= next.reqLev && copies >= copiesFor(next);
  }

  checkUpStar({ Fates }: Card): boolean {
    return Fates.some((fate) => this.canStarUp(fate));
  }

  /** Whether there is something to do for a hero. */
  getFateTip(card: Card): boolean {
    return fatesAreOpen() && (this.canWearMore(card) || this.checkUpStar(card));
  }

  /** Sets the dot of the tab. A star calls for attention only in the main line-up. */
  checkTip(card = this.card): void {
    if (!card || !fatesAreOpen()) return;
    const found = this.canWearMore(card) || (card.inTeam && this.checkUpStar(card));
    RDBinder.sendTip(this, RDType.TAB_CARD_FATE, found && !isInCrystal(card));
  }

  private canWearMore(card: Card): boolean {
    return getFateGrid(card).length > 0 && [...this.copies.keys()].some((id) => !wearObstacle(id, card.Fates));
  }

  // ---- the page ----

  override initPanel(): void {
    const { view } = this;
    view.btnAttr.on('tap', this, () => FateAttrPanel.getMe().open({ equips: summedOn(this.card!) }));
    view.btnRoutte.on('tap', this, () => SysRef.openMe('divineManager'));
    view.btnShop.on('tap', this, () => FateLibraryManager.getMe().openMe());
  }

  override draw(): void {
    const { view, card } = this;
    if (!card) return;
    const slots = this.slotsOf(card);
    const hasMore = this.canWearMore(card);
    for (const number of SLOTS) {
      const slot = slots[number - 1]!;
      const found = slot.entry ? this.canStarUp(slot.entry.data) : !slot.lock && hasMore;
      view[`box${number}`].dataSource = { ...slot, tip: found && !isInCrystal(card) };
    }
    view.btnAttr.visible = summedOn(card).some(({ tpl }) => tpl.attr.length > 0);
  }
}

const summedOn = ({ Fates }: Card): FateEntry[] =>
  entriesOf(Fates).filter(({ tpl, data }) => !tpl.isFairy || data.cellIndex >= FIRST_FAIRY_SLOT);
