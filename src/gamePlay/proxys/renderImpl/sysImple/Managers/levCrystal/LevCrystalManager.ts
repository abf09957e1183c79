/*
 * Holds the player's crystal as the server last sent it, and answers other screens about its
 * slots, levels and used stones. Each sync replaces the crystal, then renews the stone bonus, the
 * attributes of the heroes in slots and the equipment, and last sends `CRYSTAL_REFRESH`. The page
 * draws from the same state; its taps open another panel or send a request, whose result comes
 * back by `RET_OPER` or `RET_USE_STONE`. The red dots follow the bag, the used stones and the open
 * slots, and stay off until the crystal is known.
 */
import type {
  pbReturnCrystalPlan,
  stCrystalPlan,
  stCrystalSlotInfo,
  stSingleCardInfo,
  stSyncCrystalHeroData,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { PfApi } from '#pf/PfApi';
import { wangzuo1UI } from '#ui/wangzuo1UI';
import { SysRef } from '../../SysRef.ts';
import { AttrProviders } from '../card/AttrProviders.ts';
import { Card } from '../card/cardBase/Card.ts';
import { EquipTool } from '../equip/EquipTool.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { CoinType } from '../shop/CoinType.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { ThronePage } from '../yingxiongwangzuo/YingXiongWangZuo.ts';
import type { CrystalSlot } from './Crystal.ts';
import { Crystal } from './Crystal.ts';
import { CrystalParam, mostStones, resonanceBonus, slotPrice } from './crystalRules.ts';
import { LCAddCardPanel } from './LCAddCardPanel.ts';
import { LCCardAddedTip } from './LCCardAddedTip.ts';
import { LCLimitLevDetailPanel } from './LCLimitLevDetailPanel.ts';
import { LCLimitLevUpPanel } from './LCLimitLevUpPanel.ts';
import { LCRemoveCardPanel } from './LCRemoveCardPanel.ts';
import { LCSlotAddPanel } from './LCSlotAddPanel.ts';
import { LCSlotCDPanel } from './LCSlotCDPanel.ts';
import { LCStonePanel } from './LCStonePanel.ts';
import { CrystalCode, LevCrystalCmd, StoneCode } from './LevCrystalCmd.ts';

const Text = { HELP: 722, EARLIER_SLOTS_FIRST: 766 } as const;

/**
 * The resonance crystal, and its page at the throne. The six heroes of the highest levels lend theirs to those in its slots,
 * who can't be raised by themselves while they are there: `isAdded` is what all screens of heroes ask.
 */
export class LevCrystalManager extends ManagerBase<wangzuo1UI> {
  usedStoneNum = 0;
  /**
   * Replaced as a whole by each sync, so a slot or a map taken from it earlier goes stale.
   */
  private crystal = new Crystal();
  /** Whose slot the player has come for. */
  declare protected errand?: Id;
  /** By page. */
  private readonly plans = new Map<number, stCrystalPlan>();

  constructor() {
    super(wangzuo1UI, { funcId: FunID.LEV_CRYSTAL });
  }

  override initManager(): void {
    SysRef.yingxiongwangzuo.addPage(this, ThronePage.CRYSTAL);
    this.listen(LevCrystalCmd.UPDATE_CRYSTAL_INFO, this.takeCrystal);
    this.listen(LevCrystalCmd.RET_CRYSTAL_PLAN, this.updateCrystalPlan);
    this.onResult(LevCrystalCmd.RET_OPER, 'any', this.handleOperRet);
    this.onResult(LevCrystalCmd.RET_USE_STONE, StoneCode.USED, this.handleStoneRet);
    // Of the items, only the stone and the one for slots can change the dots. Other updates are
    // passed over, except those with the id -1, which always count.
    this.listen(ItemCmd.UPDATE_BAG_ITEM, ({ tplID }) => {
      if (this.crystal.isKnown && [-1, this.stoneID, this.slotItemId].includes(tplID)) this.checkTipOper();
    });
    // The condition holds only while no hero is in a slot.
    FuncOpenManager.bindGuideOtherCond(FunID.LEV_CRYSTAL, () => !this.crystal.added.size);
    RDBinder.watch(this, RDType.LC_STONE, () => this.canUseStone);
    // The tab's dot includes that of the stones, so it can't be out while theirs is lit.
    RDBinder.watch(this, RDType.LEV_CRYSTAL_TAB, () => this.canUseStone || this.checkTipUnlockSlot());
    // it keeps a dot of its own
    LCLimitLevUpPanel.getMe();
  }

  // ---- what it hears ----

  private takeCrystal(info: stSyncCrystalHeroData): void {
    // Must be read before the crystal is replaced: heroes who have just dropped out need their
    // bonus worked out again as well.
    const former = this.crystal.members;
    this.crystal = new Crystal(info);
    // Reads the members from the new crystal, so it has to come after the assignment.
    this.setStones(info.gongming, former);
    for (const onlyId of this.crystal.added.keys()) AttrProviders.refreshCardAttr(onlyId);
    EquipTool.refreshEcEquips(info);
    // Comes last, so that listeners who read the crystal or the attributes find the new ones.
    this.sendCall(LevCrystalCmd.CRYSTAL_REFRESH);
  }

  updateCrystalPlan({ infos }: pbReturnCrystalPlan): void {
    for (const plan of infos) this.plans.set(plan.page, plan);
  }

  /**
   * `RET_OPER` answers several requests, so each branch also checks the request that its code
   * belongs to. The other codes need nothing more here, as the new state comes with a sync.
   */
  private handleOperRet({ dwRet, p1, p2, p3 }: OperResult): void {
    if (dwRet === CrystalCode.PLACED && this.isWhereAsked(LevCrystalCmd.REQ_ADD_CARD))
      LCCardAddedTip.getMe().showCard(p1, p2, p3);
    else if (dwRet === CrystalCode.ITEMS_SHORT_TO_OPEN && this.isWhereAsked(LevCrystalCmd.REQ_OPEN_SLOT))
      this.showSlotItem();
  }

  /**
   * `p1` is the new total, not an increase: it is stored as it stands.
   */
  private handleStoneRet({ p1 }: OperResult): void {
    this.setStones(Number(p1));
    LCStonePanel.getMe().redraw();
  }

  /**
   * Sets the count and renews the bonus of all whom it may touch. Former members 1, 2, 3 and
   * present ones 2, 3, 4 give 1, 2, 3, 4, each once. After a stone the members are the same, so
   * the former ones can be left out. While the crystal isn't whole, `heroes` is empty and
   * `resonanceBonus` falls back on the count in each hero's own record.
   */
  private setStones(stones: number, formerMembers: readonly Id[] = []): void {
    const { members, isWhole } = this.crystal;
    const resonance = { heroes: isWhole ? members : [], stones };
    this.usedStoneNum = stones;
    AttrProviders.setOwned(resonanceBonus, { resonance }, ...new Set([...formerMembers, ...members]));
    this.checkTipOper();
  }

  /**
   * The dots alone are not enough: the slot cells ask `checkTipUnlockSlot` while they are drawn,
   * so the page has to be redrawn too.
   */
  private checkTipOper(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  // ---- what others ask ----

  /** The slot that holds a hero. `remove` offers to take the hero out of it; `openPanel` opens the page in any case. */
  isAdded(onlyId: Id, remove = false, openPanel = false): stCrystalSlotInfo | undefined {
    // This only opens the panel that offers the removal, so the slot is still found and returned
    // below.
    if (remove) this.removeCard(onlyId);
    if (openPanel) this.openMe();
    return this.crystal.added.get(onlyId)?.ins;
  }

  isTop(onlyId: Id): stSingleCardInfo | undefined {
    return this.crystal.top.get(onlyId);
  }

  /**
   * Does nothing for a hero who is in no slot.
   */
  removeCard(onlyId: Id): void {
    const slot = this.crystal.added.get(onlyId);
    if (slot) LCRemoveCardPanel.getMe().removeCard(slot);
  }

  get crystalLev(): number {
    return this.crystal.info.lev;
  }
  /** The highest that it has ever had. */
  get maxLev(): number {
    return this.crystal.info.maxLev;
  }
  get limitUpLev(): number {
    return this.crystal.info.limitoverlv;
  }
  get breach(): boolean {
    return this.crystal.info.breach;
  }
  get heros(): readonly stSingleCardInfo[] {
    return this.crystal.info.heros;
  }
  get openedSlotNum(): number {
    return this.crystal.info.slotVal;
  }

  /** The heroes of each plan, in the order of their slots; those without one stand under 0. */
  get planDic(): Record<number, Id[] | undefined> {
    // Built anew at each read. Heroes 11, 12 and 13 with the plans 2, 0 and 2 give { 0: [12], 2:
    // [11, 13] }; a plan without heroes has no entry.
    const heroes: Record<number, Id[]> = {};
    for (const [onlyId, { ins }] of this.crystal.added) heroes[ins!.planId] = [...(heroes[ins!.planId] ?? []), onlyId];
    return heroes;
  }

  /**
   * Gives 0 both for a hero whose slot has no plan and for one who is in no slot.
   */
  getCardPlanByOnlyid(onlyId: Id): number {
    return this.isAdded(onlyId)?.planId ?? 0;
  }

  /**
   * A page that hasn't come falls back on page 1; until that one has come, the result is
   * undefined.
   */
  getCrystalPlanByPage(page: number): stCrystalPlan | undefined {
    return this.plans.get(page) ?? this.plans.get(1);
  }

  get slotItemId(): number {
    return this.getGpV(CrystalParam.SLOT_ITEM);
  }
  get slotResType(): number {
    return this.getGpV(CrystalParam.SLOT_COIN);
  }
  get stoneID(): number {
    return this.getGpV(CrystalParam.STONE);
  }

  /**
   * The price rises with each open slot up to a cap. With base 10, rate 5 and cap 50, three open
   * slots give 10 + 4 * 5 = 30, and from seven on it stays at 50.
   */
  getSlotItemReqNum(): number {
    return slotPrice('item', this.openedSlotNum, this.getGpV);
  }

  getSlotResReqNum(): number {
    return slotPrice('coin', this.openedSlotNum, this.getGpV);
  }

  /**
   * Looks at the items only: enough coins for a slot light no dot.
   */
  checkTipUnlockSlot(): boolean {
    return this.isAwake && this.hasLockedSlots && CoinType.getItemNum(this.slotItemId) >= this.getSlotItemReqNum();
  }

  /**
   * Ends at the same count as the button in `LCStonePanel`, so no dot leads to a panel where
   * nothing can be used.
   */
  private get canUseStone(): boolean {
    return this.isAwake && CoinType.getItemNum(this.stoneID) > 0 && this.usedStoneNum < mostStones();
  }

  private get isAwake(): boolean {
    return this.crystal.isKnown && SysRef.funcopenManager.sysAvailable(FunID.LEV_CRYSTAL);
  }

  private get hasLockedSlots(): boolean {
    return this.openedSlotNum < this.getGpV(CrystalParam.SLOTS);
  }

  // ---- the page ----

  /** For whoever comes from a hero in it, who is in sight then. */
  openFor({ OnlyID }: Card): void {
    this.comeFor(OnlyID, () => this.leadHere());
  }

  override initPanel(): void {
    const { view } = this;
    // Moves the button down by its own height: a top of 20 and a height of 60 give 80.
    if (PfApi.getMe().wxApp) view.btnLevIntro.top = view.btnLevIntro.top! + view.btnLevIntro.height;
    view.imgSlotItem.resID = CoinType.getItemIcon(this.slotItemId);
    view.imgSlotItem.on('tap', this, this.showSlotItem);
    view.btnLevIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnAddSlot.on('tap', this, () => LCSlotAddPanel.getMe().openMe());
    view.btnStone.on('tap', this, () => LCStonePanel.getMe().openMe());
    view.btnLimitLev.on('tap', this, () => LCLimitLevUpPanel.getMe().openMe());
    view.btnLimitLevdetail.on('tap', this, () => LCLimitLevDetailPanel.getMe().openMe());
    // `RET_OPER` has another number than the request, so it is named here as the answer to wait
    // for.
    view.btnBreakLev.on('tap', this, () => this.request(LevCrystalCmd.REQ_BREAK_LEV, null, LevCrystalCmd.RET_OPER));
    view.btnLevUp.on('tap', this, () => this.request(LevCrystalCmd.REQ_UPGRADE_LEV, null, LevCrystalCmd.RET_OPER));
    // Clearing the selection lets the same slot be tapped twice in a row. Should that call the
    // handler again with -1, the check below drops it. The list counts from 0, the slots from 1.
    view.listSlot.selectHandler = (index) => {
      view.listSlot.selectedIndex = -1;
      if (index >= 0) this.slotSelected(this.crystal.slot(index + 1));
    };
    RDBinder.bindRD(view.imgTipStone, RDType.LC_STONE);
    RDBinder.bindRD(view.imgTipLimitLev, RDType.LC_LIMIT_LEV);
  }

  override afterOpen(): void {
    // Without an errand 0 is looked up, and the list stays where it is.
    const slot = this.crystal.added.get(this.errand ?? 0);
    if (slot) this.view.listSlot.reveal(slot.index - 1);
  }

  override askServer(): void {
    this.sendRpcNotice(LevCrystalCmd.REQ_CRYSTAL_INFO, {});
  }

  override draw(): void {
    const { view, crystal } = this;
    const { lev, breach, limitoverlv, heros, slotVal } = crystal.info;
    const slots = this.getGpV(CrystalParam.SLOTS);
    // After the breach the levels beyond the limit are added: 240 and 5 show 245. Before it, the
    // level is shown only when the crystal is whole.
    view.labLev.text = breach ? lev + limitoverlv : crystal.isWhole ? lev : '';
    view.boxShortTip.visible = crystal.isKnown && !crystal.isWhole;
    const stands = [
      view.boxTopLev1,
      view.boxTopLev2,
      view.boxTopLev3,
      view.boxTopLev4,
      view.boxTopLev5,
      view.boxTopLev6,
    ];
    // A place without a hero still gets an object, whose empty `card` makes `LCTopHero` draw the
    // bare stand. `limitoverlv` belongs to the crystal, so it is put into each hero's data here.
    stands.forEach((stand, i) => {
      stand.dataSource = { card: heros[i] && new Card({ ...heros[i], limitoverlv }) };
    });
    view.btnBreakLev.visible = !breach && lev >= this.getGpV(CrystalParam.BREAK_FROM);
    view.btnLimitLev.visible = view.btnLimitLevdetail.visible = breach;
    // Locked slots are listed too; the cells tell them by their index.
    view.listSlot.array = Array.from({ length: slots }, (_, i) => crystal.slot(i + 1));
    view.labSlotNum.text = `${slotVal}/${slots}`;
    view.labSlotItemNum.text = CoinType.getItemNum(this.slotItemId);
    view.btnAddSlot.visible = this.hasLockedSlots;
  }

  /**
   * The first case that fits wins, so the order counts. With five slots open, an empty slot 7
   * gives only the message and slot 6 offers to open it. An empty slot 3 offers to cut its rest
   * short while that lasts, and the choice of a hero afterwards. The rest of a taken slot is never
   * looked at.
   */
  private slotSelected(slot: CrystalSlot): void {
    const { index, card, avT } = slot;
    if (card) LCRemoveCardPanel.getMe().removeCard(slot);
    else if (index > this.openedSlotNum + 1) SendMsgTools.msgByID(Text.EARLIER_SLOTS_FIRST);
    else if (index > this.openedSlotNum) LCSlotAddPanel.getMe().openMe();
    else if (serverTime() < avT) LCSlotCDPanel.getMe().open4Reset(index);
    else LCAddCardPanel.getMe().addCard(index);
  }

  private showSlotItem(): void {
    ItemTips.getMe().openId(this.slotItemId);
  }
}
