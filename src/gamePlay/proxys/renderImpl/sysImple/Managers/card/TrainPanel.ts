/*
 * Stores the training of heroes by sign, hands it to the attribute providers, and runs the window
 * where one hero trains. ask sends a query, and its answer passes through updateInfo to take,
 * which stores it and then opens the window, redraws it or just refreshes the hero frame. Single
 * taps and the repeating loop both send through reqTrain, and the window shows a new state when
 * the answer is in. After a negative result the loop stops, and the way to a break-through is shut
 * until the player has settled it.
 */
import { clock, seenClock } from '#engine';
import type { pbHeroTrainInfo, pbHeroTrainingOpt, stHeroTrain } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { xunlianUI } from '#ui/xunlianUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { onAgreed } from '../Others/onAgreed.ts';
import { tellShortage } from '../shop/money.ts';
import { AttrProviders } from './AttrProviders.ts';
import { CardCmd, TrainCode, TrainOper } from './CardCmd.ts';
import type { Card } from './cardBase/Card.ts';
import type { TrainedAttr } from './runtime/TrainAttrCell.ts';
import { TrainBreakPanel } from './TrainBreakPanel.ts';
import type { TrainTpl } from './tpl/TrainTpl.ts';
import { breakRow, capsOf, recommendedRows, sectionAt, sectionsOf, training } from './trainRules.ts';

const Text = { TOO_QUICK: 302, TOP_STAGE: 837, ALL_CAPPED: 1474, HELP: 1711 } as const;
/** In ms: between two taps, between two trainings of the loop, and for how long a result is shown. */
const Pause = { TAP: 1000, LOOP: 500, RESULT: 1000 } as const;
const { TOLD, TRAINED, BROKEN_THROUGH, KEPT, REVERTED } = TrainCode;
/**
 * The codes whose answers carry a state to store. With any other code nothing is stored and the
 * loop stops, so it doesn't repeat a request that was refused.
 */
const SUCCESSES: readonly number[] = [TOLD, TRAINED, BROKEN_THROUGH, KEPT, REVERTED];

const itemOf = ({ id }: TrainTpl) => ItemTpl.get(id)!;
const isCapped = ({ value, cap }: TrainedAttr) => value >= cap;

/** Keeps what all heroes have gained by training, and is the window in which one of them trains. */
export class TrainPanel extends ManagerBase<xunlianUI> {
  /** By sign. */
  private readonly trains = new Map<number, stHeroTrain>();
  /** The hero for whom the window opens when the server has answered. */
  private awaited?: Card;
  /** The hero in the window, and what the server has last said of it. */
  private card!: Card;
  /**
   * Unset until the first answer that opens the window, which is what beforeOpen tests.
   */
  private state!: pbHeroTrainingOpt;
  /**
   * An index into recommendedRows(), not an item's id: if those rows change, it can mean another
   * item.
   */
  private chosen = 0;
  private showsChanges = false;
  private looping = false;
  private loopTimes = 1;
  /**
   * Lets the first tap through, whatever the clock says.
   */
  private lastTap = -Infinity;

  constructor() {
    super(xunlianUI, { free: true });
  }

  override initManager(): void {
    this.listen(CardCmd.REQ_TRAIN, this.updateInfo);
    this.listen(CardCmd.MSG_ALL_TRAIN, this.updateAllInfo);
    this.listen([ItemCmd.UPDATE_BAG_ITEM, UINotice.PLAYER_LEVEL_CHANGE], this.redraw);
  }

  /** Opens the window for the hero in the frame, once the server has said how it stands. */
  ask(card: Card): void {
    if (!SysRef.funcopenManager.panelCanOpen(FunID.CARD_TRAIN)) return;
    // A later ask replaces this, so an answer for the earlier hero no longer opens the window.
    this.awaited = card;
    this.request(CardCmd.REQ_TRAIN, { opt: TrainOper.QUERY, cardbelongid: card.Sign });
  }

  // ---- what it hears ----

  private updateAllInfo({ trains }: pbHeroTrainInfo): void {
    // Replaces by sign: heroes that the message doesn't name keep what they had.
    for (const one of trains) this.trains.set(one.cardbelongid, one);
    AttrProviders.setOwned(training, { trains: [...this.trains.values()] });
  }

  private updateInfo(answer: pbHeroTrainingOpt): void {
    if (SUCCESSES.includes(answer.code)) this.take(answer);
    else this.changeLoopState(false);
    SendMsgTools.msgByOper(CardCmd.REQ_TRAIN, answer.code);
  }

  private take(answer: pbHeroTrainingOpt): void {
    const { opt, cardbelongid: sign, traindan, val, bnegative } = answer;
    this.trains.set(sign, { cardbelongid: sign, traindan, val, bIsNegative: bnegative, val2: [] });
    AttrProviders.setOwned(training, { trains: [...this.trains.values()] }, sign);

    const frame = SysRef.cardMain;
    // A late answer mustn't open the window for a hero whom the player has left: it has to be a
    // query's, for the hero asked about last, with that same card still in the frame.
    const isAwaited = opt === TrainOper.QUERY && this.awaited?.Sign === sign && frame.Card === this.awaited;
    const opens = isAwaited && this.isWhereAsked(CardCmd.REQ_TRAIN);
    if (opens) this.card = this.awaited!;
    else if (!this.isOpen || this.card.Sign !== sign) {
      // The answer is for a hero who isn't in an open window. It is stored by now, so the frame is
      // all that needs a refresh; awaited stays, since its own answer may still come.
      frame.refresh();
      return;
    }
    this.awaited = undefined;
    this.state = answer;
    this.showsChanges = opt === TrainOper.TRAIN;
    // Reads showsChanges, so it has to come after the line that sets it.
    this.hideChangesSoon();
    if (opens) this.openMe();
    else this.redraw();
    // An open break-through window holds an old snapshot: this gives it the new stage, or closes
    // it when there is no next one or a negative result waits.
    if (TrainBreakPanel.getMe().isOpenOrComing) this.openBreakPanel();
  }

  // ---- the window ----

  override beforeOpen(): boolean {
    return this.state !== undefined;
  }

  override initPanel(): void {
    const { view } = this;
    view.listCost.selectHandler = (index) => {
      this.chosen = index;
      this.redraw();
    };
    // Switching the box either way ends a running loop; it takes a tap on a training button to
    // start one.
    view.autoSelect.on('change', this, () => this.changeLoopState(false));
    onAgreed(view.btnTrain, this, () => this.trainTapped(1));
    onAgreed(view.btnTrainTen, this, () => this.trainTapped(10));
    view.btnSure.on('tap', this, () => this.settle(TrainOper.KEEP));
    view.btnCancel.on('tap', this, () => this.settle(TrainOper.REVERT));
    view.btnBreak.on('tap', this, this.openBreakPanel);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override draw(): void {
    const { view, card, state } = this;
    view.imgIcon.resID = card.Head;
    view.labName.text = card.Name;
    view.boxCP.cp = card.Cp;
    // The tip and the cost take turns: while a negative result waits, there is nothing to spend
    // on.
    view.boxTip.visible = state.bnegative;
    view.boxCost.visible = !state.bnegative;

    const attrs = this.attrs;
    const rows = recommendedRows();
    view.listAttr.array = attrs;
    view.btnTrain.gray = view.btnTrainTen.gray = attrs.every(isCapped);
    view.btnBreak.gray = state.bnegative || !breakRow(state.traindan + 1);
    view.listCost.array = rows.map((row, i) => ({ item: itemOf(row), chosen: i === this.chosen }));
    // The attribute nearest its cap decides which item is advised: with 30 of 100 and 60 of 100,
    // sectionAt is asked for 0.6. The 0 keeps an empty list from giving -Infinity.
    const advised = sectionAt(rows, Math.max(0, ...attrs.map(({ value, cap }) => value / cap)));
    view.labItemName.text = advised ? itemOf(advised).name : '';
    if (advised) view.labItemName.color = QualityType.getColor(itemOf(advised).quality);
  }

  override afterClose(): void {
    // The loop runs on a clock, not on the window, and would go on spending after the window has
    // closed.
    this.changeLoopState(false);
    TrainBreakPanel.getMe().closeMe();
    SysRef.cardMain.refresh();
  }

  private get itemId(): number {
    return recommendedRows()[this.chosen]?.id ?? 0;
  }

  private get attrs(): TrainedAttr[] {
    const { val, changeval, traindan, bnegative } = this.state;
    // Values, changes and gains are matched to the caps by position, so all of them must keep the
    // order of capsOf. A missing value or change counts as 0.
    return capsOf(traindan, this.card.Tpl.tx).map(({ type, value: cap }, i) => {
      const value = val[i] ?? 0;
      // The label's section comes from the recommended rows, the gain from those of the chosen
      // item, both at the same share: 50 of 200 asks for 0.25. A capped attribute has no gain.
      const section = sectionAt(recommendedRows(), value / cap);
      return {
        type,
        value,
        cap,
        section: section && { name: section.sectionName, color: QualityType.getColor(itemOf(section).quality) },
        gain: value < cap ? sectionAt(sectionsOf(this.itemId), value / cap)?.attr[i] : undefined,
        change: this.showsChanges || bnegative ? (changeval[i] ?? 0) : undefined,
      };
    });
  }

  private hideChangesSoon(): void {
    // During the loop a result stays until the next one replaces it. When the loop ends,
    // changeLoopState comes here again, and the last result gets its 1000 ms.
    if (this.showsChanges && !this.looping) clock.once(Pause.RESULT, this, this.hideChanges);
    else clock.cancel(this, this.hideChanges);
  }

  private hideChanges(): void {
    this.showsChanges = false;
    this.redraw();
  }

  // ---- what it sends ----

  private trainTapped(times: number): void {
    // The pause holds for single taps only. A tap 400 ms after the last accepted one gets a
    // message and leaves lastTap alone, so impatient tapping doesn't lengthen the wait.
    if (this.view.autoSelect.selected) this.loopTrain(times);
    else if (clock.now - this.lastTap < Pause.TAP) SendMsgTools.msgByID(Text.TOO_QUICK);
    else {
      this.lastTap = clock.now;
      this.reqTrain(times);
    }
  }

  /** Another tap only changes how many there are each time: who taps on doesn't put it off. */
  private loopTrain(times: number): void {
    this.loopTimes = times;
    // he sees what he spends
    if (!this.looping) seenClock.loop(Pause.LOOP, this, this.trainAgain);
    // Comes last because the test above needs the old value: set earlier, it would keep the loop
    // from being started.
    this.changeLoopState(true);
  }

  /** It waits while the player thinks about a break-through: a lowered result would have to be settled first. */
  private trainAgain(): void {
    if (this.state.bnegative) this.changeLoopState(false);
    else if (!TrainBreakPanel.getMe().isOpenOrComing) this.reqTrain(this.loopTimes);
  }

  private changeLoopState(on: boolean): void {
    if (on === this.looping) return;
    this.looping = on;
    if (!on) seenClock.cancel(this, this.trainAgain);
    // Reads looping, so it has to follow the change of the flag.
    this.hideChangesSoon();
  }

  private reqTrain(times: number): void {
    const { itemId } = this;
    const isDone = this.attrs.every(isCapped);
    if (isDone) SendMsgTools.msgByID(Text.ALL_CAPPED);
    // Being capped is tested first, and tellShortage isn't called then, so the player hears one
    // reason and not two. Either one ends the loop. For a training of ten, ten of the chosen item
    // are asked for.
    if (isDone || tellShortage([{ type: itemId, value: times }])) this.changeLoopState(false);
    else
      this.request(CardCmd.REQ_TRAIN, {
        opt: TrainOper.TRAIN,
        times,
        itemid: itemId,
        cardbelongid: this.card.Sign,
      });
  }

  private settle(opt: number): void {
    this.request(CardCmd.REQ_TRAIN, { opt, cardbelongid: this.card.Sign });
  }

  /** Not before the player has kept or reverted what his last training has brought. */
  private openBreakPanel(): void {
    const panel = TrainBreakPanel.getMe();
    const { traindan: lev, bnegative } = this.state;
    // Also called by take to renew an open window. showMe is reached only if the next stage has a
    // row, which that window relies on. Otherwise an open window closes without a word, and the
    // messages are left for a tap made while it is closed.
    if (breakRow(lev + 1) && !bnegative) panel.showMe({ sign: this.card.Sign, tx: this.card.Tpl.tx, lev });
    else if (panel.isOpenOrComing) panel.closeMe();
    else if (bnegative) SendMsgTools.msgByOper(CardCmd.REQ_TRAIN, TrainCode.CHOOSE_FIRST);
    else SendMsgTools.msgByID(Text.TOP_STAGE);
  }
}
