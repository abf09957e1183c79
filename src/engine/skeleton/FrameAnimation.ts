/*
 * Turns a list of textures into a picture that changes with time. MovingPicture moves the time on
 * and calls show, which picks the texture for that moment. The length is the number of frames
 * times the interval, so setting either one calls attend again, and an empty list keeps the clock
 * from ticking.
 */
import { Texture } from 'pixi.js';
import { Picture } from '../display/Picture.ts';
import { MovingPicture, type PlayOptions } from './MovingPicture.ts';

/**
 * Shows pictures one after the other.
 *
 *     const puff = new FrameAnimation();
 *     puff.frames = [...atlas.frames.values()];
 *     puff.play({ loop: true });
 */
export class FrameAnimation extends MovingPicture {
  private readonly picture = new Picture();
  private _frames: readonly Texture[] = [];
  private _interval = 66;

  constructor() {
    super();
    this.drawBy(this.picture);
  }

  get frames(): readonly Texture[] {
    return this._frames;
  }
  set frames(frames: readonly Texture[]) {
    this._frames = frames;
    this.attend();
    this.show();
  }

  /** How long each picture is seen, in ms. */
  get interval(): number {
    return this._interval;
  }
  set interval(ms: number) {
    this._interval = ms;
    this.attend();
  }

  play(options: PlayOptions = {}): void {
    this.start(options);
  }

  protected override get length(): number {
    return this._frames.length * this._interval;
  }

  protected override get measuredWidth(): number {
    return this.picture.texture.width;
  }

  protected override get measuredHeight(): number {
    return this.picture.texture.height;
  }

  protected override show(): void {
    // At its end a single run stands at the full length: 4 frames of 66 ms end at 264, which gives
    // index 4, held to 3. Without frames the index is -1 and the empty texture is shown.
    const index = Math.min(Math.floor(this.time / this._interval), this._frames.length - 1);
    const texture = this._frames[index] ?? Texture.EMPTY;
    if (texture === this.picture.texture) return;
    this.picture.texture = texture;
    this.sized();
  }
}
