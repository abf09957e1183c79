import { NineSliceSprite, type Texture, TilingSprite } from 'pixi.js';
import { noteGround } from '../display/grounds.ts';
import { Picture } from '../display/Picture.ts';
import { AGAIN, loader } from '../load/Loader.ts';
import { clock } from '../time/clocks.ts';
import { Control } from './Control.ts';
import { RoundPicture } from './RoundPicture.ts';

/** What keeps its size when a picture is stretched: top, right, bottom, left. */
export type Slice = readonly [number, number, number, number];

type Drawn = Picture | NineSliceSprite | TilingSprite | RoundPicture;
type DrawnClass = new (texture: Texture) => Drawn;

interface Borders {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/**
 * Shows a picture, in its own size unless another is set. What must not be stretched is known with the picture.
 *
 *     image.skin = 'ui/baseUI/window.png';
 *
 * A picture of a loaded atlas is there at once, any other when it has been loaded. Event: "loaded".
 */
export class Image extends Control {
  /** @internal Whether it says what something costs. */
  isPrice = false;
  private _skin = '';
  private _texture: Texture | null = null;
  private _slice: Slice | null = null;
  private _repeat = false;
  private _round = false;
  private _opaque = false;
  private picture?: Drawn;

  override get speaks(): boolean {
    return this.isPrice;
  }

  override get saidIn(): number {
    return this.isPrice ? this.newIn : 0;
  }

  /** The address of its picture, or nothing. */
  get skin(): string {
    return this._skin;
  }
  set skin(skin: string) {
    if (skin === this._skin) return;
    this._skin = skin;
    this.showSkin(skin);
  }

  /** Finds the picture of a new skin, and brings it when it isn't there yet. */
  protected showSkin(skin: string): void {
    const texture = skin ? loader.get<Texture>(skin) : null;
    this.texture = texture ?? null;
    if (texture) this.emit('loaded');
    else if (skin) this.bring();
  }

  private bring(): void {
    if (this._skin && !this._texture) loader.load(this._skin, { kind: 'image', owner: this, done: this.arrived });
  }

  private arrived(): void {
    if (this.destroyed) return;
    const texture = loader.get<Texture>(this._skin);
    if (!texture) clock.once(AGAIN, this, this.bring);
    else if (texture !== this._texture) {
      this.texture = texture;
      this.emit('loaded');
    }
  }

  get texture(): Texture | null {
    return this._texture;
  }
  set texture(texture: Texture | null) {
    if (texture === this._texture) return;
    this._texture = texture;
    if (this._opaque) this.noteGround();
    this.draw();
  }

  /** Overrules what the picture says itself. */
  get slice(): Slice | null {
    return this._slice;
  }
  set slice(slice: Slice | null) {
    this._slice = slice;
    this.draw();
  }

  /** Fills the size with copies of the picture instead of stretching it. */
  get repeat(): boolean {
    return this._repeat;
  }
  set repeat(repeat: boolean) {
    if (repeat === this._repeat) return;
    this._repeat = repeat;
    this.draw();
  }

  /** Shows the disc in the middle of the picture alone, as for heads in their rings. */
  get round(): boolean {
    return this._round;
  }
  set round(round: boolean) {
    if (round === this._round) return;
    this._round = round;
    this.draw();
  }

  /** Nothing can be seen through its picture. Where that fills the stage, what lies beneath isn't drawn. */
  get opaque(): boolean {
    return this._opaque;
  }
  set opaque(opaque: boolean) {
    this._opaque = opaque;
    this.noteGround();
  }

  protected override staged(): void {
    super.staged();
    if (this._opaque) this.noteGround();
  }

  private noteGround(): void {
    noteGround(this, this._opaque && this._texture !== null && this.displayed);
  }

  protected override get measuredWidth(): number {
    return this._texture?.width ?? 0;
  }
  protected override get measuredHeight(): number {
    return this._texture?.height ?? 0;
  }

  protected override laidOut(): void {
    this.fitPicture();
  }

  /** How large the picture is drawn: as the control is. */
  protected get pictureWidth(): number {
    return this.width;
  }

  private fitPicture(): void {
    this.picture?.setSize(this.pictureWidth, this.height);
  }

  /** @internal What isn't stretched, if anything: as set, or else as the picture says. */
  get borders(): Borders | undefined {
    if (!this._slice) return this._texture?.defaultBorders;
    const [top, right, bottom, left] = this._slice;
    return { top, right, bottom, left };
  }

  protected override prepare(): void {
    this.paint();
  }

  private draw(): void {
    // many are never seen, or only after they have got another picture
    if (this._node) this.paint();
    this.sized();
    this.fitPicture();
  }

  private paint(): void {
    const former = this.picture;
    const picture = this._texture ? this.pictureOf(this._texture) : undefined;
    this.picture = picture;
    this.drawBy(picture);
    if (former !== picture) former?.destroy();
    this.fitPicture();
  }

  /** Keeps the one that there is if it can draw the texture: buttons change theirs with every press. */
  private pictureOf(texture: Texture): Drawn {
    const { picture, borders } = this;
    const kind = this.drawnClass;
    const drawn = picture instanceof kind ? picture : new kind(texture);
    drawn.texture = texture;
    if (borders && drawn instanceof NineSliceSprite) {
      drawn.topHeight = borders.top;
      drawn.rightWidth = borders.right;
      drawn.bottomHeight = borders.bottom;
      drawn.leftWidth = borders.left;
    }
    return drawn;
  }

  private get drawnClass(): DrawnClass {
    if (this._round) return RoundPicture;
    if (this._repeat) return TilingSprite;
    return this.borders ? NineSliceSprite : Picture;
  }
}
