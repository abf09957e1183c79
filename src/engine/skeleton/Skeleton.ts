import type { Point } from '../display/Rect.ts';
import { type Motion, samplesOf } from './format.ts';
import { MovingPicture, type PlayOptions } from './MovingPicture.ts';
import { STRIDE } from './poses.ts';
import { REST, type SkeletonTemplate } from './SkeletonTemplate.ts';
import { SkeletonView } from './SkeletonView.ts';

/**
 * A figure or an effect that plays the motions of its template.
 *
 *     const hero = new Skeleton(template);
 *     hero.play('attack', { cycle: 850 });
 *     hero.once('stopped', this, this.rest);
 *
 * What it plays, and where it is in it, survives a change of the template, also when there is none for a while. A motion
 * that the template lacks is reported once and shows the figure at rest.
 */
export class Skeleton extends MovingPicture {
  /** "cached" shows a motion as it was sampled, 30 poses a second; "live" every moment between, for what is large. */
  mode: 'cached' | 'live' = 'cached';

  private readonly doll = new SkeletonView();
  private _template: SkeletonTemplate | null = null;
  private _motion = '';
  private current: Motion = REST;

  constructor(template: SkeletonTemplate | null = null) {
    super();
    this.drawBy(this.doll);
    this.template = template;
  }

  get template(): SkeletonTemplate | null {
    return this._template;
  }
  set template(template: SkeletonTemplate | null) {
    if (template === this._template) return;
    this._template?.off('textures', this);
    this._template = template;
    this.find();
    this.attend();
    this.show();
  }

  /** Without `force` it goes on when it is already playing this motion in this way, if need be at another pace. */
  play(motion: string, options: PlayOptions & { force?: boolean } = {}): void {
    const same = this.playing && motion === this._motion && this.loop === (options.loop ?? false);
    if (same && !options.force) {
      this.pace(options);
      return;
    }
    this._motion = motion;
    this.find();
    this.start(options);
  }

  /** The motion that it plays or has played last. */
  get motion(): string {
    return this._motion;
  }

  /** How long a motion takes as drawn, in ms; 0 when there is none of this name. */
  duration(motion = this._motion): number {
    return this._template?.duration(motion) ?? 0;
  }

  /** Takes over what another one plays, where it is in it, and how fast. */
  copyFrom(other: Skeleton): void {
    this._motion = other._motion;
    this.find();
    this.follow(other);
  }

  /** Where the middle of a part is now, in own coordinates: a place to hang an icon or an effect. */
  placeOf(slot: string): Point | undefined {
    const slots = this._template?.data.slots ?? [];
    const index = slots.findIndex(({ name }) => name === slot);
    if (index < 0) return undefined;
    const poses = this._template!.posesOf(this.current);
    const pose = poses.at(Math.floor(this.sample)).subarray(index * STRIDE);
    return { x: pose[4]! + (pose[0]! + pose[2]!) / 2, y: pose[5]! + (pose[1]! + pose[3]!) / 2 };
  }

  override destroy(): void {
    this._template?.off('textures', this);
    super.destroy();
  }

  protected override get length(): number {
    return this.current.time;
  }

  protected override show(): void {
    const { sample } = this;
    const whole = Math.floor(sample);
    // slowed down, the samples alone would stutter
    const share = this.mode === 'live' || this.rate < 1 ? sample - whole : 0;
    this.doll.pose(this.current, whole, share);
  }

  /** Asks for the template's textures only while it is seen. */
  protected override attend(): void {
    super.attend();
    if (this.displayed) this._template?.on('textures', this, this.attend).wantTextures();
    else this._template?.off('textures', this);
    this.doll.dress(this._template);
  }

  private find(): void {
    this.current = (this._motion && this._template?.motion(this._motion)) || REST;
  }

  /** The place in the table of poses, with the share of the way to the next one. */
  private get sample(): number {
    const { time } = this.current;
    return time && (Math.min(Math.max(this.time, 0), time) / time) * (samplesOf(time) - 1);
  }
}
