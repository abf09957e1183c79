/*
 * Keeps an index into a row of texts and shows the text it points to. Taps and outside code change
 * it through the same setter, which checks the range and emits, while drawing waits for the clock.
 * Texts have to be set before an index, because the setter ignores one beyond them.
 */
import { Box, type Control, clock, type Label } from '#engine';

const NONE = '请选择';

/** Goes through texts by a button on each side: "btnPre", "labTxt", "btnNext". Event: "change", with the index. */
export class Flipper extends Box {
  /** The first text follows the last one. */
  isloop = true;
  private selections: readonly string[] = [];
  private _selectedIndex = -1;

  constructor() {
    super();
    // The buttons are children, and a box still under construction has none to find.
    clock.later(this, this.bind);
  }

  setSelections(texts: readonly string[]): void {
    this.selections = texts;
    clock.later(this, this.show);
  }

  /** -1 is none. */
  get selectedIndex(): number {
    return this._selectedIndex;
  }
  set selectedIndex(index: number) {
    if (index === this._selectedIndex || index < -1 || index >= this.selections.length) return;
    this._selectedIndex = index;
    clock.later(this, this.show);
    this.emit('change', index);
  }

  private bind(): void {
    this.getChild('btnPre')?.on('tap', this, () => this.step(-1));
    this.getChild('btnNext')?.on('tap', this, () => this.step(1));
    this.show();
  }

  /**
   * With three texts and none chosen, -1 leads to -2 and wraps to 2. Without texts the setter
   * ignores both outcomes, -1 and 0.
   */
  private step(by: 1 | -1): void {
    const { length } = this.selections;
    const next = this._selectedIndex + by;
    if (next >= 0 && next < length) this.selectedIndex = next;
    else if (this.isloop) this.selectedIndex = next < 0 ? length - 1 : 0;
  }

  private show(): void {
    const { selections, isloop, _selectedIndex: index } = this;
    const label = this.getChild<Label>('labTxt');
    if (label) label.text = selections[index] ?? NONE;
    this.enable('btnPre', isloop || index > 0);
    this.enable('btnNext', isloop || index < selections.length - 1);
  }

  private enable(name: string, enabled: boolean): void {
    const button = this.getChild<Control>(name);
    if (button) button.disabled = !enabled;
  }
}
