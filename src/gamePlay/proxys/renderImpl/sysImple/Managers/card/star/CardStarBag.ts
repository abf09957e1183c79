import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UITools } from '#game/kyr/render/sysTools/UITools';
import { UIStage } from '#game/kyr/render/UIStage';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yingxiongbeibaoUI } from '#ui/yingxiongbeibaoUI';
import { SysRef } from '../../../SysRef.ts';
import { isMutedToday, OptionFanPaiMessageBox } from '../../activity/fanpai/OptionFanPaiMessageBox.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { Choice } from '../../Others/Choice.ts';
import { isValuable } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { HOLD_CHANGES } from '../cardBase/holds.ts';
import type { CostSlot } from './costSlots.ts';
import { type Candidate, Filling, isFree } from './Filling.ts';
import { type IStarUp, itemOfPick } from './picks.ts';

const VALUABLE_TEXT = 2149;
const USED_UP = '注：消耗的英雄不会返还';
const RAISED = '注：所选英雄将升星，不会被消耗';

/**
 * Where the player picks the heroes that something uses up, or the items that stand in for them, one slot at a time. What he
 * ticks is a draft until he confirms it.
 *
 *     CardStarBag.getMe().initData(this, slots);   // until release(this), `this` hears refreshCardData
 *     list.array = filled(slots, counts, picks);   // a tap on a CardStarBox opens the window
 */
export class CardStarBag extends ManagerBase<yingxiongbeibaoUI> {
  /** Each owner has his own: a link may lead from one to the next, and the player back. */
  private readonly fillings = new Map<unknown, Filling>();
  /** What the picker is open for. */
  private filling!: Filling;
  private slot!: CostSlot;
  private listed: readonly Candidate[] = [];
  private draft = new Choice(0);

  constructor() {
    super(yingxiongbeibaoUI, { free: true, single: false });
  }

  override initManager(): void {
    this.listen([...HOLD_CHANGES, ItemCmd.UPDATE_BAG_ITEM], this.follow);
  }

  // ---- for its owners ----

  /** Forgets what this owner's slots held, and fills these silently, as far as nobody has to choose. */
  initData(owner: IStarUp, slots: readonly CostSlot[] = []): void {
    this.release(owner);
    this.fillings.set(owner, new Filling(owner, slots));
  }

  /** He closes, or is about something else. */
  release(owner: IStarUp): void {
    if (this.filling?.owner === owner) this.closeMe();
    this.fillings.delete(owner);
  }

  /** The slots that the player has before him. */
  private get inFront(): Filling {
    const owner = UIStage.getInstance()
      .panelsAbove()
      .find((panel) => this.fillings.has(panel));
    return this.fillings.get(owner)!;
  }

  showMe(slot: CostSlot): void {
    this.filling = this.inFront;
    this.slot = slot;
    this.list(this.filling.in(slot.index));
    this.openMe();
  }

  /** Whether a hero is in no other slot than this one. */
  exitOthers(index: number, onlyid: number): boolean {
    return this.inFront.beside(index).every(({ id }) => id !== onlyid);
  }

  /** Whether the player has asked not to be warned again today. */
  get IsTips(): boolean {
    return isMutedToday('CardBagBox');
  }

  private follow(): void {
    for (const filling of this.fillings.values()) filling.follow();
    if (!this.isOpen) return;
    this.list(this.ticked);
    this.redraw();
  }

  /** Lists the slot anew and ticks these again. Units are numbered by each listing, so any of the same item will do. */
  private list(chosen: readonly Candidate[]): void {
    const { slot } = this;
    this.listed = this.filling.offeredFor(slot);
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
    view.labDesc.text = slot.raises ? RAISED : (this.filling.owner.pickNote ?? USED_UP);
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
    const beside = this.filling.beside(this.slot.index);
    const isSilent = (one: Candidate) => this.filling.isUnasked(one);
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
    this.filling.put(this.slot.index, this.ticked);
    this.closeMe();
  }
}
