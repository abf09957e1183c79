/*
 * Stores a text, three labels and their answers, then opens; the buttons look up their answer when
 * tapped, so they serve whatever `showMe` stored last.
 */
import { tongyongtishi3UI } from '#ui/tongyongtishi3UI';
import { ManagerBase } from '../ManagerBase.ts';

type Answer = (() => void) | null | undefined;

/** Offers three ways to go on. The second one is also taken when the box is closed without an answer. */
export class MessageBoxTree extends ManagerBase<tongyongtishi3UI> {
  private texts: readonly string[] = [];
  private answers: readonly Answer[] = [];

  constructor() {
    super(tongyongtishi3UI, { free: true });
  }

  /**
   * Answers come in the order of the labels. One that is null or left out does nothing, and its
   * button just closes the box.
   */
  showMe(text: string, label1: string, label2: string, label3: string, ...answers: Answer[]): void {
    this.texts = [text, label1, label2, label3];
    this.answers = answers;
    this.openMe();
  }

  override initPanel(): void {
    const { btn1, btn2, btn3 } = this.view;
    for (const [i, button] of [btn1, btn2, btn3].entries()) {
      button.on('tap', this, () => {
        // The second button (`i` is 1) only closes: `afterClose` runs its answer, which would
        // otherwise run twice.
        if (i !== 1) this.answers[i]?.();
        this.closeMe();
      });
    }
  }

  override afterOpen(): void {
    const { labDesc, btn1, btn2, btn3 } = this.view;
    const [text, label1, label2, label3] = this.texts as [string, string, string, string];
    Object.assign(labDesc, { text });
    btn1.label = label1;
    btn2.label = label2;
    btn3.label = label3;
  }

  override afterClose(): void {
    this.answers[1]?.();
  }
}
