import { caizuangoumaiUI } from '#ui/caizuangoumaiUI';
import { mayAsk, onAgreed } from './onAgreed.ts';
import { TipsBase } from './TipsBase.ts';

interface Question {
  /** Rich text. */
  desc: string;
  /** Offers not to ask again, ticked or not. */
  select?: boolean;
  fun(): void;
  /** However it is closed. `ticked`: not to be asked again. */
  funClose?(ticked: boolean): void;
}

/** Asks something that the player may not want to be asked again. */
export class MessageBoxCostB extends TipsBase<caizuangoumaiUI, Question> {
  constructor() {
    super(caizuangoumaiUI, { forToday: true });
  }

  override beforeOpen(): boolean {
    return mayAsk();
  }

  override initPanel(): void {
    const { btnSure, btnCancel } = this.view;
    btnCancel.on('tap', this, this.closeMe);
    onAgreed(btnSure, this, () => {
      this.closeMe();
      this._info.fun();
    });
  }

  override renderInfo(): void {
    const { htmlDesc, boxCheck, checkTips } = this.view;
    const { desc, select } = this._info;
    htmlDesc.html = desc;
    boxCheck.visible = select !== undefined;
    checkTips.selected = Boolean(select);
  }

  override afterClose(): void {
    this._info.funClose?.(this.view.checkTips.selected);
  }
}
