import { Label } from '#engine';

/** A label with two colours to choose from. */
export class ColorfulLab extends Label {
  color1 = '';
  color2 = '';

  /** Takes the first colour, or otherwise the second. One that isn't given leaves it as it is. */
  set state(first: boolean) {
    const color = first ? this.color1 : this.color2;
    if (color) this.color = color;
  }

  setColor1(color: string): void {
    this.color1 = color;
  }

  setColor2(color: string): void {
    this.color2 = color;
  }
}
