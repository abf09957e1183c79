import { type BitmapLabel, Button, type Control, type Label, Script } from '#engine';

const COLORS = ['#201a16', '#201a16', '#9f8861', '#f63429', '#bebebe'];

/** Gives a label, or the text of a button, the colour of its type. A gray button has its own colour. */
export class BMFontComp extends Script {
  readonly gray = true;
  private _type = 1;
  /** What it had before. */
  private plain = '';

  get type(): number {
    return this._type;
  }
  set type(type: number) {
    if (type === this._type) return;
    this._type = type;
    if (this.owner) this.tint();
  }

  override onAwake(): void {
    this.plain = textOf(this.owner).color;
    this.tint();
  }

  tint(): void {
    const { owner, gray, _type: type } = this;
    const color = gray && owner.gray ? this.plain : (COLORS[type] ?? this.plain);
    // a gray button may show the look of one that can't be used
    if (owner instanceof Button) owner.dressTitle({ color });
    else textOf(owner).color = color;
  }
}

function textOf(owner: Control): Label | BitmapLabel {
  return owner instanceof Button ? owner.title : (owner as Label | BitmapLabel);
}
