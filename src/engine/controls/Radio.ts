import { CheckBox } from './CheckBox.ts';

/** One choice of several: a tap selects it, and only another one takes that back. See `RadioGroup`. */
export class Radio extends CheckBox {
  protected override switchOver(): void {
    this.selected = true;
  }
}
