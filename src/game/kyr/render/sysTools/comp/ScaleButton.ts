import { Button, type ButtonState, Filter, type Rect, tween } from '#engine';
import { BMFontComp } from './script/BMFontComp.ts';

const SMALLER = 0.9;
const DARKER = new Filter().brightness(-20);

/** The outline that a label gets on these pictures. */
const STROKES: Record<string, string> = {
  'sbtn_orange.png': '#aa471d',
  'sbtn_huang2.png': '#aa471d',
  'sbtn_green.png': '#2f6829',
  'sbtn_green1.png': '#2f6829',
  'sbtn_blue.png': '#285a8d',
  'sbtn_red.png': '#6f2609',
};

/** The button of nearly every screen: it gives way under the finger. */
export class ScaleButton extends Button {
  /** How long it takes to give way and to come back, in ms. */
  scaleTime = 100;
  /** How far the light around its picture reaches. A finger there means what lies beside it. */
  glow = 0;
  /** Each tap gives up what the last one has brought, such as goods or a roll: the player has to have seen that before. */
  drawsAnew = false;
  private _darken = false;
  /** Apart from the button, so that whoever moves that doesn't leave it squeezed. */
  private readonly giving = { squeeze: 1 };

  override get area(): Readonly<Rect> {
    const { glow, width, height } = this;
    return glow ? { x: glow, y: glow, width: width - 2 * glow, height: height - 2 * glow } : super.area;
  }

  override get state(): ButtonState {
    return super.state;
  }
  override set state(state: ButtonState) {
    const wasPressed = super.state === 2;
    super.state = state;
    if (wasPressed === (state === 2)) return;
    this.darken = state === 2;
    const onStep = () => Object.assign(this, this.giving);
    tween(this.giving, { squeeze: state === 2 ? SMALLER : 1 }, this.scaleTime, { replace: true, onStep });
  }

  /** A gray button doesn't get darker. */
  get darken(): boolean {
    return this._darken;
  }
  set darken(darken: boolean) {
    this._darken = darken;
    this.shade();
  }

  override get gray(): boolean {
    return super.gray;
  }
  override set gray(gray: boolean) {
    super.gray = gray;
    this.shade();
    this.getScript(BMFontComp)?.tint();
  }

  /** The colour type of its text: see `BMFontComp`. */
  set type(type: number) {
    (this.getScript(BMFontComp) ?? this.addScript(BMFontComp)).type = type;
  }

  protected override showSkin(skin: string): void {
    const stroke = STROKES[skin.slice(skin.lastIndexOf('/') + 1)];
    if (stroke) this.title.strokeColor = stroke;
    super.showSkin(skin);
  }

  private shade(): void {
    const others = this.filters.filter((one) => one !== DARKER);
    this.filters = this._darken && !this.gray ? [...others, DARKER] : others;
  }
}
