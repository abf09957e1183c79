/*
 * Offers another try or the way out after a defeat, and leaves both to the callbacks it was opened
 * with.
 */
import { dianbingzi5UI } from '#ui/dianbingzi5UI';
import { TipsBase } from '../../Others/TipsBase.ts';
import { lightUp } from '../StageResult.ts';

const GLOOM = 1199;

/** The troop has fallen. */
export class GuysFailPanel extends TipsBase<dianbingzi5UI, { again(): void; quit(): void }> {
  constructor() {
    super(dianbingzi5UI, { atlas: 'dianbing.json', strict4Close: true });
  }

  override initPanel(): void {
    // Doesn't close this panel itself: the runner's `quit` closes the runner, which takes this
    // panel along.
    this.view.btnClose.on('tap', this, () => this._info.quit());
    this.view.btnAgain.on('tap', this, () => {
      this.closeMe();
      this._info.again();
    });
  }

  override renderInfo(): void {
    lightUp(this.view.boxEff, GLOOM, 'open');
  }
}
