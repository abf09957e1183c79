import { Sprite } from '../display/Sprite.ts';
import type { Clock } from '../time/Clock.ts';
import { clock } from '../time/clocks.ts';

export interface PlayOptions {
  loop?: boolean;
  /** 2 is twice as fast as drawn. */
  rate?: number;
  /** How long one cycle shall take, in ms; stands above the rate. */
  cycle?: number;
  /** Where it begins, in ms as drawn. */
  from?: number;
}

/**
 * What skeletons and frame animations have in common: a place in time that follows a clock. A loop rests while nobody can
 * see it; what is played once comes to its end in any case.
 *
 * Event: "stopped", when something that doesn't loop has come to its end.
 */
export abstract class MovingPicture extends Sprite {
  protected loop = false;
  private _clock: Clock = clock;
  private _time = 0;
  private _rate = 1;
  private cycle: number | undefined = undefined;
  private state: 'idle' | 'playing' | 'paused' | 'ended' = 'idle';

  constructor() {
    super();
    this.on('display', this, this.appear);
    this.on('undisplay', this, this.attend);
  }

  /** How long one cycle takes as drawn, in ms; 0 as long as there is nothing to play. */
  protected abstract get length(): number;

  /** Shows the moment at `time`. */
  protected abstract show(): void;

  /** The clock that it runs on: that of the frames, unless it is a part of a battle. */
  get clock(): Clock {
    return this._clock;
  }
  set clock(clock: Clock) {
    this._clock.cancel(this, this.tick);
    this._clock = clock;
    this.attend();
  }

  /** Where it is, in ms as drawn; set it to show another moment, also while it is paused. */
  get time(): number {
    return this._time;
  }
  set time(ms: number) {
    this._time = ms;
    this.show();
  }

  get rate(): number {
    return this.cycle ? this.length / this.cycle : this._rate;
  }
  set rate(rate: number) {
    this._rate = rate;
    this.cycle = undefined;
  }

  get playing(): boolean {
    return this.state === 'playing';
  }

  pause(): void {
    if (this.state === 'playing') this.become('paused');
  }

  resume(): void {
    if (this.state === 'paused') this.become('playing');
  }

  /** Stays as it is now, and tells nobody. Unlike a pause, only playing again ends that. */
  stop(): void {
    this.become('idle');
  }

  protected start({ loop = false, rate = 1, cycle, from = 0 }: PlayOptions): void {
    this.loop = loop;
    this._rate = rate;
    this.cycle = cycle;
    this._time = from;
    this.become('playing');
    this.show();
  }

  /** Changes the pace without going back to the beginning. */
  protected pace({ rate = 1, cycle }: PlayOptions): void {
    this._rate = rate;
    this.cycle = cycle;
  }

  protected follow(other: MovingPicture): void {
    this.loop = other.loop;
    this._time = other._time;
    this._rate = other._rate;
    this.cycle = other.cycle;
    this.become(other.state);
    this.show();
  }

  /** Runs only as long as somebody could notice. Call it when the length may have changed. */
  protected attend(): void {
    const runs = this.playing && this.length > 0 && (this.displayed || !this.loop);
    if (!runs) this._clock.cancel(this, this.tick);
    else if (!this._clock.has(this, this.tick)) this._clock.frameLoop(1, this, this.tick);
  }

  override destroy(): void {
    this._clock.cancel(this, this.tick);
    super.destroy();
  }

  private appear(): void {
    this.attend();
    this.show();
  }

  private become(state: MovingPicture['state']): void {
    this.state = state;
    this.attend();
  }

  private tick(): void {
    const { length } = this;
    const time = this._time + this._clock.delta * this.rate;
    const ends = time >= length && !this.loop;
    this._time = ends ? length : time % length;
    if (this.displayed) this.show();
    if (!ends) return;
    this.become('ended');
    this.emit('stopped');
  }
}
