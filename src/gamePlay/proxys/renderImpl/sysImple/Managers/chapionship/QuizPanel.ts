import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { guanjunsai4UI } from '#ui/guanjunsai4UI';
import { SysRef } from '../../SysRef.ts';
import type { CsChapionCmd } from '../csChapion/CsChapionCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import type { Championship } from './Championship.ts';
import { ChapionGp, ChapionShipCmd } from './ChapionShipCmd.ts';
import { betSteps, payoutOf, stakeAt } from './chapionRules.ts';

interface Quiz {
  /** The match. */
  tmpid: number;
  side: number;
  /** Of the one who stands on that side. */
  name: string;
  /** The coins that the player has, and the most that he may stake. */
  count: number;
  max: number;
}

/** Asks how many coins the player stakes on a side. */
export class QuizPanel extends ManagerBase<guanjunsai4UI> {
  protected readonly reqOper: typeof ChapionShipCmd.REQ_QUIZ | typeof CsChapionCmd.REQ_QUIZ = ChapionShipCmd.REQ_QUIZ;
  /** A bet has no answer of its own: the betting data tell whether it was taken. */
  protected readonly answer: typeof ChapionShipCmd.MSG_QUIZ_DATA | typeof CsChapionCmd.MSG_QUIZ_DATA =
    ChapionShipCmd.MSG_QUIZ_DATA;
  /** The global parameter of the payout's ratio. */
  protected readonly val: number = ChapionGp.RATIO;
  private quiz?: Quiz;
  private callBack?: (amount: number, side: number) => void;

  constructor() {
    super(guanjunsai4UI, { free: true, single: false });
  }

  protected get man(): Championship {
    return SysRef.chapionshipManager;
  }

  /** A `callBack` gets the bet in place of the server. */
  showPanel(quiz: Quiz, callBack?: (amount: number, side: number) => void): void {
    this.quiz = quiz;
    this.callBack = callBack;
    this.openMe();
  }

  override beforeOpen(): boolean {
    return this.quiz !== undefined;
  }

  private get quizCnt(): number {
    return stakeAt(this.view.sliderCnt.value, this.quiz!.max, this.quiz!.count);
  }

  override initPanel(): void {
    const { sliderCnt, btnAdd, btnDecrease, btnCancel, btnConfim } = this.view;
    sliderCnt.on('change', this, this.draw);
    btnAdd.on('tap', this, () => {
      if (this.quizCnt >= this.quiz!.max) SendMsgTools.message('达到单次竞猜上限');
      else if (this.quizCnt >= this.quiz!.count) SendMsgTools.message('竞猜币不足');
      else sliderCnt.value++;
    });
    btnDecrease.on('tap', this, () => sliderCnt.value--);
    btnCancel.on('tap', this, this.closeMe);
    btnConfim.on('tap', this, this.confirm);
  }

  override afterOpen(): void {
    this.view.sliderCnt.setRange(0, betSteps(this.quiz!.max, this.quiz!.count), 0);
  }

  override draw(): void {
    const { labName, labWealthNum, labCost, labPayout, btnConfim } = this.view;
    const { name, count, max } = this.quiz!;
    const payout = payoutOf(this.quizCnt, this.getGpV(this.val));
    labName.text = name;
    labWealthNum.text = count;
    labCost.text = `${this.quizCnt}/${max}`;
    labPayout.text = `猜中净得${payout}，猜错共扣${payout}`;
    btnConfim.gray = !this.quizCnt;
  }

  private confirm(): void {
    const { quizCnt: nval } = this;
    const { tmpid: battleTmpId, side } = this.quiz!;
    if (!nval) {
      SendMsgTools.message('请选择竞猜的数量');
      return;
    }
    if (this.callBack) {
      this.callBack(nval, side);
      this.closeMe();
    } else if (this.request(this.reqOper, { battleTmpId, nval, side }, this.answer, this.closeUpon(this.answer)))
      this.man.panels.feed.awaitBet(battleTmpId);
  }
}
