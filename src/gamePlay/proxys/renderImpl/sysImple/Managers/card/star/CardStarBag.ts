import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongbeibaoUI } from '#ui/yingxiongbeibaoUI';
import { SysRef } from '../../../SysRef.ts';
import { isMutedToday, OptionFanPaiMessageBox } from '../../activity/fanpai/OptionFanPaiMessageBox.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { Choice } from '../../Others/Choice.ts';
import { isValuable } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { HOLD_CHANGES } from '../cardBase/holds.ts';
import { type CostSlot, cheapestFirst, countHeld, heroesFor } from './costSlots.ts';
import { type IStarUp, itemOfPick, type Picked, PickKind, pickIdOf } from './picks.ts';

/** A hero that can be picked, or one unit of an item. */
export interface Candidate {
  id: number;
  card?: Card;
  slot: CostSlot;
}

const VALUABLE_TEXT = 2149;
const UNITS_LISTED = 25;
const USED_UP = '注：消耗的英雄不会返还';
const RAISED = '注：所选英雄将升星，不会被消耗';

const isFree = ({ card }: Candidate) => !card?.disOper();

/**
 * Where the player picks the heroes that something uses up, or the items that stand in for them, one slot at a time. What he
 * ticks is a draft until he confirms it; no hero and no unit of an item is ever in two slots.
 *
 *     CardStarBag.getMe().initData(this);      // `this` hears refreshCardData from now on
 *     CardStarBag.getMe().autoPick(slots);
 *     list.array = filled(slots, counts, picks);   // a tap on a CardStarBox opens the window
 */
export class CardStarBag extends ManagerBase<yingxiongbeibaoUI> {
  private owner?: IStarUp;
  /** By the index of their slot. */
  private readonly confirmed = new Map<number, readonly Candidate[]>();
  /** The slots that were filled silently, and that no warning has covered yet. */
  private readonly unasked = new Set<number>();
  private slot!: CostSlot;
  private listed: readonly Candidate[] = [];
  private draft = new Choice(0);

  constructor() {
    super(yingxiongbeibaoUI, { free: true, single: false });
  }

  override initManager(): void {
    this.listen([...HOLD_CHANGES, ItemCmd.UPDATE_BAG_ITEM], this.follow);
  }

  // ---- for its owner ----

  /** Forgets all picks, and begins anew for this owner. */
  initData(owner?: IStarUp): void {
    this.closeMe();
    this.owner = owner;
    this.confirmed.clear();
    this.unasked.clear();
    this.report();
  }

  /** Forgets the picks, if they are still this owner's. */
  release(owner: IStarUp): void {
    if (this.owner === owner) this.initData();
  }

  showMe(slot: CostSlot): void {
    this.slot = slot;
    this.list(this.confirmed.get(slot.index) ?? []);
    this.openMe();
  }

  /**
   * Fills the slots of copies and of items without asking: what has been put into a hero is kept, if another will do. Heroes
   * of a camp and stand-ins are the player's to choose.
   */
  autoPick(slots: readonly CostSlot[]): void {
    for (const slot of slots.filter(({ isCamp, noClick }) => !isCamp && !noClick)) {
      const offered = slot.isCard ? this.heroesOf(slot).map((card) => asCandidate(card, slot)) : this.unitsOf(slot);
      this.confirmed.set(slot.index, offered.filter(isFree).slice(0, slot.count));
      this.unasked.add(slot.index);
    }
    this.report();
  }

  getCount(index: number): number {
    return this.confirmed.get(index)?.length ?? 0;
  }

  /** Whether a hero is in no other slot than this one. */
  exitOthers(index: number, onlyid: number): boolean {
    return this.pickedBeside(index).every(({ id }) => id !== onlyid);
  }

  /** Whether the player has asked not to be warned again today. */
  get IsTips(): boolean {
    return isMutedToday('CardBagBox');
  }

  private report(): void {
    const counts: Record<number, number> = {};
    const picks: Record<number, Record<number, Record<number, Picked>>> = { [PickKind.CARD]: {}, [PickKind.CAMP]: {} };
    for (const [index, chosen] of this.confirmed) {
      counts[index] = chosen.length;
      const kind = chosen[0]?.slot.isCard ? PickKind.CARD : PickKind.CAMP;
      picks[kind]![index] = Object.fromEntries(chosen.map((one) => [one.id, asPicked(one)]));
    }
    this.owner?.refreshCardData(counts, picks);
  }

  /** What is gone, or is held by now, leaves its slot. */
  private follow(): void {
    const used = new Map<number, number>();
    const isStillThere = (one: Candidate) => {
      if (one.card) return heroesFor(one.slot).includes(one.card) && isFree(one);
      const item = itemOfPick(one.id);
      used.set(item, (used.get(item) ?? 0) + 1);
      return used.get(item)! <= countHeld([item]);
    };
    let lost = false;
    for (const [index, chosen] of this.confirmed) {
      this.confirmed.set(index, chosen.filter(isStillThere));
      lost ||= this.getCount(index) < chosen.length;
    }
    if (lost) this.report();
    if (!this.isOpen) return;
    this.list(this.ticked);
    this.redraw();
  }

  // ---- who is offered ----

  private pickedBeside(index: number): Candidate[] {
    return [...this.confirmed].flatMap(([other, chosen]) => (other === index ? [] : chosen));
  }

  /** In the order in which they are chosen: the least are used up, and the best is raised. */
  private heroesOf(slot: CostSlot): Card[] {
    const heroes = heroesFor(slot)
      .filter(({ OnlyID }) => this.exitOthers(slot.index, Number(OnlyID)))
      .sort(cheapestFirst);
    return slot.raises ? heroes.reverse() : heroes;
  }

  private unitsOf(slot: CostSlot): Candidate[] {
    const taken = this.pickedBeside(slot.index).map(({ id }) => itemOfPick(id));
    const units = slot.items.flatMap((item) => {
      const left = countHeld([item]) - taken.filter((other) => other === item).length;
      return Array.from({ length: Math.min(left, slot.isitem ? slot.count : UNITS_LISTED) }, () => item);
    });
    return units.map((item, i) => ({ id: pickIdOf(item, i + 1), slot }));
  }

  /** Lists the slot anew and ticks these again. Units are numbered by each listing, so any of the same item will do. */
  private list(chosen: readonly Candidate[]): void {
    const { slot } = this;
    this.listed = [...this.heroesOf(slot).map((card) => asCandidate(card, slot)), ...this.unitsOf(slot)];
    this.draft = new Choice(slot.count);
    for (const { id, card } of chosen) {
      const open = this.listed.filter((one) => !this.draft.has(one.id));
      const again =
        open.find((one) => one.id === id) ?? open.find((one) => !card && itemOfPick(one.id) === itemOfPick(id));
      if (again && isFree(again)) this.draft.toggle(again.id);
    }
  }

  // ---- the window ----

  override initPanel(): void {
    const { view } = this;
    view.btnAuto.on('tap', this, this.autoSelectCard);
    view.btnSure.on('tap', this, this.confirm);
    UITools.bindListScrollTip(view.listXiyin, view.imgArrow2);
  }

  override draw(): void {
    const { view, slot, listed } = this;
    view.listXiyin.visible = Boolean(slot.isitem);
    view.listCard.visible = !slot.isitem;
    view.listXiyin.array = slot.isitem ? listed : [];
    view.listCard.array = slot.isitem ? [] : listed;
    view.boxEmptyTip.visible = listed.length === 0;
    view.btnAuto.gray = !this.draft.canFill(this.freeIds);
    view.labCnt.text = this.draft.count;
    view.labDesc.text = slot.raises ? RAISED : (this.owner?.pickNote ?? USED_UP);
  }

  override afterOpen(): void {
    this.view.listCard.scrollTo(0);
    this.view.ani1.play();
  }

  getTmpSelectInfo(id: number): boolean {
    return this.draft.has(id);
  }

  /** Ticks a candidate, or takes its tick away. */
  changeState({ id }: Candidate): void {
    if (!this.draft.toggle(id)) SendMsgTools.message('已达最大数量');
    this.redraw();
  }

  private get ticked(): Candidate[] {
    return this.listed.filter(({ id }) => this.draft.has(id));
  }

  private get freeIds(): number[] {
    return this.listed.filter(isFree).map(({ id }) => id);
  }

  private autoSelectCard(): void {
    this.draft.fill(this.freeIds);
    this.redraw();
  }

  private confirm(): void {
    const usedUp = (picks: readonly Candidate[]) =>
      picks.flatMap(({ card, slot }) => (card && !slot.raises ? card : []));
    const beside = this.pickedBeside(this.slot.index);
    const isSilent = ({ slot }: Candidate) => this.unasked.has(slot.index);
    const picked = usedUp([...this.ticked, ...beside.filter(isSilent)]);
    const agreed = usedUp(beside.filter((one) => !isSilent(one)));
    SysRef.foreordinationManager.askBefore(picked, () => this.confirmValuable(picked), agreed);
  }

  private confirmValuable(picked: readonly Card[]): void {
    if (!picked.some(isValuable) || this.IsTips) this.confirmDo();
    else
      OptionFanPaiMessageBox.getMe().open({
        desc: StrTools.formatHTMLById(VALUABLE_TEXT),
        isTips: true,
        funDesc: 'CardBagBox',
        fun: () => this.confirmDo(),
      });
  }

  private confirmDo(): void {
    if (!this.isOpen) return;
    this.confirmed.set(this.slot.index, this.ticked);
    this.unasked.clear();
    this.closeMe();
    this.report();
  }
}

const asCandidate = (card: Card, slot: CostSlot): Candidate => ({ id: Number(card.OnlyID), card, slot });

function asPicked({ id, card, slot: { isCard = false, id: cardid, camp, star } }: Candidate): Picked {
  return { isCard, starCardId: isCard ? cardid : 0, camp, star, ...(card || isCard ? { OnlyID: id } : { starid: id }) };
}
