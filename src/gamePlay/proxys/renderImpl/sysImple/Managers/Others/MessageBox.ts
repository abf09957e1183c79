import { clock } from '#engine';
import { TimerCountMode, TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { tongyongquerenkuang1UI } from '#ui/tongyongquerenkuang1UI';
import { isMeant } from '../../isMeant.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { mayAsk, onAgreed } from './onAgreed.ts';

type Answer = (confirmed: boolean) => void;

interface Question {
  message: string;
  confirm?: Answer | null;
  cancel?: Answer | null;
  title: string;
  confirmLabel: string;
  onlyOne: boolean;
  cancelLabel: string;
  desc: string;
  /** For how many seconds it can't be confirmed yet: nobody shall tap through what can't be undone. */
  seconds: number;
  /** It is about things as they stand: midnight closes it. */
  forToday?: boolean;
  /** It is asked even during a battle that may not be left. */
  inBattle?: boolean;
  /** It comes while the player taps on, and waits until he has read it: only its buttons close it. */
  isNews?: boolean;
}

const PLAIN = {
  title: '提示',
  confirmLabel: '确 定',
  cancelLabel: '取 消',
  desc: '',
  onlyOne: false,
  seconds: 0,
};

/** How high a line is, in signs. */
const LINE = 1.5;

/** Asks the player something. Each question has a box of its own, and several can be open at once. */
export class MessageBox extends ManagerBase<tongyongquerenkuang1UI> {
  private static last?: MessageBox;
  private readonly question: Question;
  private readonly countdown = new TimerServer(TimerCountMode.COUNT_DOWN, true, '确定 [s]秒');

  constructor(question: Question) {
    const { inBattle: isGuideUI, isNews: strict4Close, forToday } = question;
    super(tongyongquerenkuang1UI, { free: true, single: false, isGuideUI, strict4Close, forToday });
    this.question = question;
  }

  /**
   * Messages are rich text. Closing the box by a tap beside it answers nothing. A quick second tap, which comes before the box
   * does, asks nothing more: to confirm one question twice might cost twice.
   */
  static showMsg(
    message: string,
    confirm?: Answer | null,
    cancel?: Answer | null,
    title = '提示',
    confirmLabel = '确 定',
    onlyOne = false,
    cancelLabel = '取 消',
    desc = '',
    seconds = 0,
  ): MessageBox {
    const last = MessageBox.last;
    if (last?.isComing && last.question.message === message) return last;
    const forToday = !onlyOne;
    const question = { message, confirm, cancel, title, confirmLabel, onlyOne, cancelLabel, desc, seconds, forToday };
    const box = new MessageBox(question).setUp();
    MessageBox.last = box;
    box.openMe();
    return box;
  }

  /** A question about the battle that runs, which no other window may cover. */
  static showInBattle(message: string, confirm: Answer): void {
    new MessageBox({ ...PLAIN, message, confirm, inBattle: true }).setUp().openMe();
  }

  static showNews(message: string, confirm: Answer, title: string): void {
    new MessageBox({ ...PLAIN, message, confirm, title, isNews: true }).setUp().openMe();
  }

  /** Replaces the message of an open box. */
  setMsg(message: string): void {
    this.question.message = message;
    if (this.isOpen) this.showMessage();
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    const { view, question } = this;
    const { btnConfirm, btnCancel } = view;
    view.labTitle.text = question.title || '提 示';
    btnConfirm.label = question.confirmLabel || '确 定';
    btnCancel.label = question.cancelLabel || '取 消';
    btnCancel.visible = !question.onlyOne;
    if (question.onlyOne) {
      btnConfirm.right = undefined;
      btnConfirm.centerX = 0;
    }
    view.htmlDesc.html = question.desc;
    view.htmlDesc.visible = question.desc !== '';
    onAgreed(btnConfirm, this, () => this.answer(true, question.confirm));
    btnCancel.on('tap', this, () => {
      if (!question.isNews || isMeant()) this.answer(false, question.cancel);
    });
    this.showMessage();
    if (question.seconds) this.countDown(question.seconds);
  }

  /** Nobody asks the same question again with the same box. */
  override afterClose(): void {
    this.countdown.stopCount();
    clock.later(this.view, this.view.destroy);
  }

  override wayBack(): () => void {
    return this.whileItHolds(() => new MessageBox(this.question).setUp().openMe());
  }

  private answer(confirmed: boolean, callback?: Answer | null): void {
    this.closeMe();
    callback?.(confirmed);
  }

  private showMessage(): void {
    const { labDesc } = this.view;
    labDesc.html = this.question.message;
    labDesc.align = labDesc.textHeight > LINE * labDesc.fontSize ? 'left' : 'center';
  }

  private countDown(seconds: number): void {
    const { btnConfirm } = this.view;
    const { label } = btnConfirm;
    this.countdown.timerListener = (left, text) => {
      btnConfirm.disabled = Number(left) > 0;
      btnConfirm.label = btnConfirm.disabled ? text : label;
    };
    this.countdown.startCount(seconds * 1000);
  }
}
