/*
 * Lets the player fill the slots of a round from the pool of its band and sends the finished
 * choice to the server. showMe takes over the choice so far, toggle changes it locally and
 * redraws, and confirm alone sends it. The window asks to be closed when the success reply to that
 * request arrives.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { taofazengli2UI } from '#ui/taofazengli2UI';
import { ManagerBase } from '../ManagerBase.ts';
import { BattleGiftCmd, BattleGiftCode, commandOf } from './BattleGiftCmd.ts';
import { BattleGiftPreviewPanel } from './BattleGiftPreviewPanel.ts';
import { bandAt, bandsOf, CHOSEN, isSameItem, labelOf, PrizeType, type Ware } from './battleGiftRules.ts';
import type { Prize } from './battleGiftView.ts';

const CHOOSE_NINE = 2030;

/** Lets the player choose the nine prizes of a round. Once one of them is won, they stay. */
export class BattleRwdPanel extends ManagerBase<taofazengli2UI> {
  private event = 0;
  private round = 1;
  /**
   * By position: undefined is a free slot, and the index is what confirm sends. placeOf puts it
   * one further on the board, so slot 0 stands at place 1.
   */
  private slots: (Prize | undefined)[] = [];

  constructor() {
    super(taofazengli2UI, { standsAlone: true, free: true, forToday: true });
  }

  showMe(event: number, round: number, chosen: readonly (Prize | undefined)[]): void {
    this.event = event;
    this.round = round;
    // A copy, because toggle writes into the slots and the caller's array must stay as it is until
    // the choice is saved.
    this.slots = [...chosen];
    this.openMe();
  }

  override initManager(): void {
    this.listen([BattleGiftCmd.REQ_OPER, BattleGiftCmd.REQ_LANTERN_FESTIVAL], ({ operate, ret }) => {
      if (operate === BattleGiftCmd.E_OPERATE_SELECTPRIZE && ret === BattleGiftCode.ER_SUCC) this.closeIfAskedHere();
    });
  }

  override beforeOpen(): boolean {
    return !this.isBeingSaved;
  }

  override initPanel(): void {
    const { btnSure, btnCancel, btnShowAll } = this.view;
    btnSure.on('tap', this, this.confirm);
    btnCancel.on('tap', this, () => this.closeMe());
    btnShowAll.on('tap', this, () => BattleGiftPreviewPanel.getMe().showMe(this.event, this.round));
  }

  override draw(): void {
    const { view, round } = this;
    const bands = bandsOf(this.event);
    const band = bandAt(bands, round);
    const toggle = (item: Ware) => this.toggle(item);
    view.labRound.text = `第${round}轮`;
    // The first band is named by its first round alone: if it covers rounds 1 to 3, setting last
    // to 1 gives 第1轮 instead of 1-3轮.
    view.labChooseRound.text = band ? labelOf(band === bands[0] ? { ...band, last: band.first } : band) : '';
    view.btnSure.gray = this.isSettled || this.slots.includes(undefined);
    view.listChosen.array = this.slots.map((prize) => ({ ...prize, toggle }));
    view.listBest.array = (band?.pool ?? []).map((item) => ({ item, toggle, isTicked: this.slotOf(item) >= 0 }));
  }

  /** One of them has been won. */
  private get isSettled(): boolean {
    return this.slots.some((prize) => prize?.isWon);
  }

  private slotOf(item: Ware): number {
    return this.slots.findIndex((prize) => isSameItem(prize?.item, item));
  }

  /**
   * Tapping a chosen item empties its slot without moving the others, unless it has been won. A
   * new item takes the first gap, so after slot 2 is emptied the next one lands there.
   */
  private toggle(item: Ware): void {
    const { slots } = this;
    const taken = this.slotOf(item);
    const free = slots.indexOf(undefined);
    if (taken >= 0) {
      if (!slots[taken]!.isWon) slots[taken] = undefined;
    } else if (free >= 0) slots[free] = { item, isWon: false };
    else SendMsgTools.message('奖励已选满，无法再选');
    this.redraw();
  }

  /** A choice that isn't complete yet stays to be completed. */
  private confirm(): void {
    // flatMap drops empty slots but keeps the index of each remaining one, so the positions
    // survive the filtering. The length then tells whether the choice is complete.
    const prize = this.slots.flatMap((one, index) =>
      one && !one.isWon
        ? { index, isget: false, prize: { itemid: one.item.dwBaseId, itemcount: one.item.dwCount } }
        : [],
    );
    if (this.isSettled) SendMsgTools.message('本轮已经开抽，奖励不能再换');
    else if (prize.length < CHOSEN) SendMsgTools.msgByID(CHOOSE_NINE);
    else {
      const selectPrize = [{ type: PrizeType.OPTIONAL, prize }];
      this.request(commandOf(this.event), { operate: BattleGiftCmd.E_OPERATE_SELECTPRIZE, selectPrize });
    }
  }
}
