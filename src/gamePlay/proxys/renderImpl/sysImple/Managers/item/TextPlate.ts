import { Image, Label, Sprite } from '#engine';

/** The smallest text that can be read on a phone, in the stage's pixels. */
const READABLE = 16;
/** How much larger a text has to be drawn, so that it can be read on something that is drawn at this scale. */
export const readableScale = (fontSize: number, scale: number) => Math.max(1, READABLE / (fontSize * scale));
/** Between the text and the right end of its plate. */
const MARGIN = 6;

interface Look {
  skin: string;
  height: number;
  fontSize: number;
  /** The plate is so many times as wide as its text, but no narrower than `minWidth`. */
  share: number;
  minWidth: number;
  alpha?: number;
  /** Whether it stands at a foot, and so grows upwards. */
  rises?: boolean;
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
    if (text === this.label.text) return;
    this.label.text = text;
    this.place();
  }

  /** On something that is drawn at this scale, it grows until it can be read, but no wider than there is room. */
  keepReadable(scale: number, room: number): void {
    const { label, look } = this;
    const foot = this.y + look.height * this.scaleY;
    this.scale = Math.max(1, Math.min(readableScale(look.fontSize, scale), room / (label.textWidth + MARGIN)));
    if (look.rises) this.y = foot - look.height * this.scaleY;
    this.place(room / this.scaleX);
  }

  private place(room = Number.POSITIVE_INFINITY): void {
    const { label, plate, look } = this;
    const width = Math.min(Math.max(label.textWidth * look.share, look.minWidth), room);
    plate.pos(-width, 0).size(width, look.height);
    label.pos(-label.textWidth - MARGIN, (look.height - label.textHeight) / 2);
  }
}
