import type { Label, Slider, Sprite } from '#engine';
import { TextInput } from '#engine';

interface Controls {
  slider: Slider;
  /** Shows the count. Into an input it can be typed. */
  field: Label;
  /** Buttons, and how far each goes: an infinite step goes to the end. */
  steps: readonly (readonly [Sprite, number])[];
  /** What the field says, if more than the count. */
  words?: (count: number, most: number) => string;
  changed?: (count: number) => void;
}

/** The usual four buttons: to the least, one fewer, one more, to the most. */
export const stepsAndEnds = (least: Sprite, fewer: Sprite, more: Sprite, most: Sprite): Controls['steps'] => [
  [least, -Infinity],
  [fewer, -1],
  [more, 1],
  [most, Infinity],
];

/**
 * Lets the player say how many: by a slider, by buttons, by typing. Made once, in `initPanel`.
 *
 *     this.picker = new CountPicker({ slider: view.sliderNum, field: view.inputCnt, steps: [[view.btnAdd, 1]] });
 *     this.picker.reset(1, item.dwCount);
 */
export class CountPicker {
  private readonly controls: Controls;
  private least = 0;
  private _most = 0;
  private _count = 0;

  constructor(controls: Controls) {
    this.controls = controls;
    const { slider, field, steps } = controls;
    slider.on('change', this, (count: number) => {
      this.count = count;
    });
    for (const [button, step] of steps) {
      button.on('tap', this, () => {
        this.count += step;
      });
    }
    field.on('focus', this, this.beginTyping).on('blur', this, this.show).on('input', this, this.typed);
  }

  /** Begins anew, at the most unless told otherwise. */
  reset(least: number, most: number, count = most): void {
    this.least = least;
    this._most = Math.max(least, most);
    // with but one number to choose the thumb stands at the right: all there is. None at all is at the left
    const isAll = least > 0 && least >= most;
    this.controls.slider.setRange(isAll ? least - 1 : least, this._most, count);
    this.count = count;
  }

  /** There is more to choose from, or less. The count stays, as far as it may. */
  limit(most: number): void {
    this.reset(this.least, most, Math.min(this._count, Math.max(this.least, most)));
  }

  get most(): number {
    return this._most;
  }

  get count(): number {
    return this._count;
  }
  set count(count: number) {
    this._count = Math.max(this.least, Math.min(this._most, count));
    this.controls.slider.value = this._count;
    this.show();
    this.controls.changed?.(this._count);
  }

  /** He means another number, not more digits. */
  private beginTyping(): void {
    const { field } = this.controls;
    this.show();
    if (field instanceof TextInput) field.markAll();
  }

  /** Who has wiped the field is about to type another number. */
  private typed(): void {
    const { field } = this.controls;
    const count = Number.parseInt(field.text, 10);
    this.count = count || 0;
    if (Number.isNaN(count)) field.text = '';
  }

  private show(): void {
    const { field, words } = this.controls;
    const isTyping = field instanceof TextInput && field.focused;
    field.text = words && !isTyping ? words(this._count, this._most) : String(this._count);
  }
}
