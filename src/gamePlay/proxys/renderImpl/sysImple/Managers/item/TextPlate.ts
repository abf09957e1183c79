import { Image, Label, Sprite } from '#engine';

interface Look {
  skin: string;
  height: number;
  fontSize: number;
  /** The plate is so many times as wide as its text, but no narrower than `minWidth`. */
  share: number;
  minWidth: number;
  alpha?: number;
}

/** A short text on a plate, which grows to the left. */
export class TextPlate extends Sprite {
  private readonly plate = this.addChild(new Image());
  private readonly label = this.addChild(new Label());
  private readonly look: Look;

  constructor(look: Look) {
    super();
    this.look = look;
    this.plate.skin = `ui/baseUI/${look.skin}`;
    this.plate.alpha = look.alpha ?? 1;
    this.label.fontSize = look.fontSize;
    this.label.color = '#f4f4f4';
    this.label.stroke = 3;
    this.label.strokeColor = '#0c0e1d';
  }

  get text(): string {
    return this.label.text;
  }
  set text(text: string) {
    const { label, plate, look } = this;
    if (text === label.text) return;
    label.text = text;
    const width = Math.max(label.textWidth * look.share, look.minWidth);
    plate.pos(-width, 0).size(width, look.height);
    label.pos(-label.textWidth - 6, (look.height - label.textHeight) / 2);
  }
}
