import { Image, Label, loader, Slider } from '#engine';

/** Between the number and the ends of its bubble. */
const MARGIN = 12;

/** A slider that says how much it is set to, on the picture "…$bubble" beside its own. */
export class EquipHSlider extends Slider {
  /** Where the text stands, from the middle of its bubble. */
  private _valueOffX = 0;
  private _valueOffY = 0;
  /** How far the bubble stands from the thumb, downwards. */
  private _bgOffY = -20;
  private bubble?: Image;
  textValue?: Label;

  set valueOffX(offset: number) {
    this._valueOffX = offset;
    this.placeBubble();
  }
  set valueOffY(offset: number) {
    this._valueOffY = offset;
    this.placeBubble();
  }
  set bgOffY(offset: number) {
    this._bgOffY = offset;
    this.placeBubble();
  }

  protected override showSkin(skin: string): void {
    const bubble = skin.replace(/(?=\.\w+$)/, '$bubble');
    if (!this.bubble && loader.get(bubble)) {
      this.bubble = this.addChild(new Image());
      this.bubble.skin = bubble;
      this.textValue = this.bubble.addChild(new Label());
      this.textValue.fontSize = 20;
    }
    super.showSkin(skin);
  }

  /** Whatever moves the thumb changes the number. */
  protected override placeThumb(): void {
    super.placeThumb();
    this.placeBubble();
  }

  private placeBubble(): void {
    const { bubble, textValue, thumb } = this;
    if (!bubble || !textValue) return;
    textValue.text = `${this.value}/${this.max}`;
    bubble.width = textValue.textWidth + 2 * MARGIN;
    textValue.centerX = this._valueOffX;
    textValue.centerY = this._valueOffY;
    bubble.pos(thumb.x + (thumb.width - bubble.width) / 2, thumb.y + this._bgOffY);
  }
}
