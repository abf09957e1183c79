import type { Area } from '../display/Rect.ts';
import { stage } from '../display/Stage.ts';
import type { Touch } from '../input/Touch.ts';
import { Image } from './Image.ts';

/**
 * A thumb on a rail that chooses a number. Its thumb is the picture "…$bar" beside its own, unless `thumbSkin` names
 * another. Event: "change", whoever changed it.
 */
export class Slider extends Image {
  protected readonly thumb = new Image();
  /** How far beside the rail a finger still means it: that is thinner than a finger. */
  protected readonly reach: number = 18;
  private _value = 0;
  private _min = 0;
  private _max = 100;
  private _step = 1;
  private _vertical = false;
  private _thumbSkin = '';

  constructor() {
    super();
    this.addChild(this.thumb);
    this.on('press', this, this.grip);
  }

  override get area(): Readonly<Area> {
    const { x, y, width, height } = super.area;
    const [across, down] = this._vertical ? [this.reach, 0] : [0, this.reach];
    return { x: x - across, y: y - down, width: width + 2 * across, height: height + 2 * down };
  }

  get value(): number {
    return this._value;
  }
  set value(value: number) {
    this.change(this.fit(value));
  }

  get min(): number {
    return this._min;
  }
  set min(min: number) {
    this.setRange(min, this._max);
  }

  get max(): number {
    return this._max;
  }
  set max(max: number) {
    this.setRange(this._min, max);
  }

  /** Both ends, and the value, so that nobody hears of one that lies between the old and the new range. */
  setRange(min: number, max: number, value = this._value): void {
    this._min = min;
    this._max = max;
    this.value = value;
    this.placeThumb();
  }

  get step(): number {
    return this._step;
  }
  set step(step: number) {
    this._step = step;
    this.value = this._value;
  }

  get vertical(): boolean {
    return this._vertical;
  }
  set vertical(vertical: boolean) {
    this._vertical = vertical;
    this.placeThumb();
  }

  get thumbSkin(): string {
    return this._thumbSkin;
  }
  set thumbSkin(skin: string) {
    this._thumbSkin = skin;
    this.thumb.skin = skin;
    this.placeThumb();
  }

  /** The nearest number that it can have. */
  protected fit(value: number): number {
    const stepped = this._step ? this._min + Math.round((value - this._min) / this._step) * this._step : value;
    return Math.max(this._min, Math.min(this._max, stepped));
  }

  protected change(value: number): void {
    if (value === this._value) return;
    this._value = value;
    this.placeThumb();
    this.emit('change', value);
  }

  protected override showSkin(skin: string): void {
    super.showSkin(skin);
    if (!this._thumbSkin) this.thumb.skin = skin.replace(/(?=\.\w+$)/, '$bar');
    this.placeThumb();
  }

  protected override laidOut(): void {
    super.laidOut();
    this.placeThumb();
  }

  protected placeThumb(): void {
    const { thumb, _vertical: vertical } = this;
    const range = this._max - this._min;
    const share = range > 0 ? Math.max(0, Math.min(1, (this._value - this._min) / range)) : 0;
    const along = this.room * share;
    if (vertical) thumb.pos((this.width - thumb.width) / 2, along);
    else thumb.pos(along, (this.height - thumb.height) / 2);
  }

  /** How far the thumb can go. */
  private get room(): number {
    return this._vertical ? this.height - this.thumb.height : this.width - this.thumb.width;
  }

  private grip(touch: Touch): void {
    stage.on('move', this, this.follow);
    stage.once('release', this, this.letGo);
    this.follow(touch);
  }

  private follow(touch: Touch): void {
    const { x, y } = this.toLocal(touch);
    const middle = this._vertical ? y - this.thumb.height / 2 : x - this.thumb.width / 2;
    this.value = this._min + (middle / this.room) * (this._max - this._min);
  }

  private letGo(): void {
    stage.off('move', this, this.follow);
  }
}
