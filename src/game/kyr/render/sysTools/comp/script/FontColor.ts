import { type Label, Script } from '#engine';

/** Gives a label one of several colours: enough or lacking, open or closed. */
export class FontColor extends Script {
  declare owner: Label;
  private _colors = '';
  private _colorState = 0;

  /** The one of a label; it gets one if it has none. */
  static of(label: Label): FontColor {
    return label.getScript(FontColor) ?? label.addScript(FontColor);
  }

  /** With commas between them. An empty one leaves the colour as it is. */
  get colors(): string {
    return this._colors;
  }
  set colors(colors: string) {
    this._colors = colors;
    this.show();
  }

  /** Which of them. */
  get colorState(): number {
    return this._colorState;
  }
  set colorState(state: number) {
    this._colorState = state;
    this.show();
  }

  override onAwake(): void {
    this.show();
  }

  private show(): void {
    const color = this._colors.split(',')[this._colorState]?.trim();
    if (color && this.owner) this.owner.color = color.startsWith('#') ? color : `#${color}`;
  }
}
