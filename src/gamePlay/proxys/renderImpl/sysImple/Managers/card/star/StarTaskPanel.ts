/*
 * Works out how each star task of a hero stands, and runs the panel in which one of them is paid
 * for. showMe has to set the task before the panel opens, since preOpen and draw both read it.
 * preOpen hands the task's slots to CardStarBag, counts and picks come in through refreshCardData,
 * and each draw merges them with the task's price. Changes to bag or hero rebuild the task, and a
 * confirmed one is sent with what was picked.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { shengxingrenwuUI } from '#ui/shengxingrenwuUI';
import { ManagerBase } from '../../ManagerBase.ts';
import { CardCmd } from '../CardCmd.ts';
import type { Card } from '../cardBase/Card.ts';
import { starCapOf } from '../cardMain/levelRules.ts';
import { getStarMaxLev } from '../heroTables.ts';
import type { CardStarTask } from '../tpl/CardStarTask.ts';
import { CardStarBag } from './CardStarBag.ts';
import { type CostSlot, canFillAll, filled, isFull, slotsOf } from './costSlots.ts';
import { CRYSTAL_NEEDED_TEXT, gated, levCryStalEnough, warnOfCrystal } from './crystalGate.ts';
import { type Counts, type IStarUp, offeringOf, type Picks, ROLLED_BACK } from './picks.ts';
import { StarCode } from './StarCmd.ts';
import { costsOfTask, crystalNeededBy, isTaskDone, tasksOf } from './starRules.ts';

/** How one task of a hero's star stands. */
export interface StarTask {
  /** From 1. */
  index: number;
  tpl: CardStarTask;
  /** It is done. */
  com: boolean;
  /** The player has all that it takes. */
  tip: boolean;
  /**
   * The slots of its price before anything is put in: curCount is 0 here, even for a done task.
   */
  task: CostSlot[];
  data: Card;
}

export const starTasksOf = (card: Card): StarTask[] =>
  tasksOf(card.CardID).map((tpl, i) => {
    const task = slotsOf(costsOfTask(tpl), card.OnlyID);
    // The bits count from 0, the shown index from 1: a Task of 5 (binary 101) means that tasks 1
    // and 3 are done.
    const com = isTaskDone(card.Task, i);
    return { index: i + 1, tpl, com, tip: !com && canFillAll(task), task, data: card };
  });

/** The highest level that the hero has once a task is done: the last one brings the next star, and all of its levels. */
function capAfter({ index, tpl, com, data }: StarTask): number {
  if (com) return starCapOf(data.hero);
  // The task itself is skipped, as its bit is not set yet. With three tasks and bits 011, task 3
  // is the last one, but task 2 of bits 000 is not.
  const isLast = tasksOf(data.CardID).every((_, i) => i === index - 1 || isTaskDone(data.Task, i));
  return isLast ? getStarMaxLev(data.Star + 1) : starCapOf(data.hero) + Number(tpl.levMax);
}

/** Where what one star task asks for is picked and handed in. */
export class StarTaskPanel extends ManagerBase<shengxingrenwuUI> implements IStarUp {
  readonly pickNote = ROLLED_BACK;
  info!: StarTask;
  private counts: Counts = {};
  private picks: Picks = {};

  constructor() {
    super(shengxingrenwuUI, { free: true });
  }

  override initManager(): void {
    this.listen([CardCmd.BAG_REFRESH, CardCmd.CARD_REFRESH, ItemCmd.UPDATE_BAG_ITEM], this.refresh);
    this.closeOnResult(CardCmd.REQ_STAR_TASK, StarCode.TASK_DONE);
  }

  showMe(task: StarTask): void {
    this.info = task;
    this.openMe();
  }

  refreshCardData(counts: Counts, picks: Picks): void {
    this.counts = counts;
    this.picks = picks;
    this.redraw();
  }

  /** It follows its task, for as long as the hero has it. */
  private refresh(): void {
    // These events don't depend on the panel, and info has no value before the first showMe.
    if (!this.isOpenOrComing) return;
    const { data, tpl } = this.info;
    // Rows are built anew each time, so the task is found by its template id. Once the hero has
    // another star its tasks are others, nothing matches, and the panel closes.
    const now = data.disposed ? undefined : starTasksOf(data).find((task) => task.tpl.id === tpl.id);
    if (now) this.info = now;
    else this.closeMe();
    this.redraw();
  }

  private get slots(): CostSlot[] {
    const { task, com, data } = this.info;
    // A done task shows its price as paid, such as 2/2, whatever the bag holds now.
    if (com) return task.map((slot) => ({ ...slot, curCount: slot.count, tip: false }));
    return gated(filled(task, this.counts, this.picks), data);
  }

  override initPanel(): void {
    this.view.btnSure.on('tap', this, this.reqComTask);
  }

  override draw(): void {
    const { view, slots } = this;
    const { index, tpl, com, data } = this.info;
    view.imgItem.resID = data.Head;
    view.labTitle.text = `任务${index}`;
    view.labUpAttr.html = StrTools.formatHTML(tpl.desc);
    view.labLevUp.html = StrTools.formatHTML(`等级上限提升至 {c:dec580 ${capAfter(this.info)}}`);
    view.listCost.array = slots;
    view.listCost.mouseEnabled = !com;
    // The call also writes the warning's labels, so it has to run on each draw; the button gives
    // way while the warning shows.
    view.btnSure.visible = !warnOfCrystal(view, data, '级后可继续升星');
    view.btnSure.label = com ? '已完成' : '确 定';
    view.btnSure.disabled = com || !slots.every(isFull);
  }

  override preOpen(): void {
    const { com, task } = this.info;
    // A done task hands over no slots, so no heroes or items are put in for it.
    CardStarBag.getMe().initData(this, com ? [] : task);
  }

  override afterClose(): void {
    CardStarBag.getMe().release(this);
  }

  private reqComTask(): void {
    const { tpl, data } = this.info;
    // The crystal is checked before the slots, so its message wins when both fall short.
    if (!levCryStalEnough(data)) SendMsgTools.msgByID(CRYSTAL_NEEDED_TEXT, [crystalNeededBy(data)]);
    else if (!this.slots.every(isFull)) SendMsgTools.message('升星条件不足');
    else
      this.request(CardCmd.REQ_STAR_TASK, { taskID: tpl.id, onlyID: Number(data.OnlyID), ...offeringOf(this.picks) });
  }
}
