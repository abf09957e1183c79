/*
 * Moves small sprites through a life and a dying phase and keeps them for reuse. A particle is
 * taken from the idle ones, given its generator and durations, and started by emitNow, which puts
 * it into the running set. Updates then move it until both durations are over, when it is reset
 * and goes back to the idle ones.
 */
import { clock, type Point, Sprite, type Tween, tween } from '#engine';
import type { ParticleGener } from './ParticleGener.ts';

type Values = Record<string, number>;

/** Something small that flies, dies and is used again, with the look that it got at first. */
export class Particle extends Sprite {
  private static readonly running = new Set<Particle>();
  private static readonly idle: Particle[] = [];

  /** In px a ms. */
  v: Point = { x: 0, y: 0 };
  /** In px a ms squared. */
  a: Point = { x: 0, y: 0 };
  liveDura = 0;
  dieDura = 0;
  override mouseEnabled: boolean | undefined = false;
  private _gener?: ParticleGener;
  private _res?: Sprite;
  private dying = false;
  private born = 0;
  private last = 0;
  private change?: Tween;
  /** What its generator changes, as it was before. */
  private readonly reset: Values = {};

  static genInstance(): Particle {
    return Particle.idle.shift() ?? new Particle();
  }

  static updateInstances(now: number): void {
    // A particle may delete itself from the set during this loop, which a Set allows.
    for (const particle of Particle.running) particle.update(now);
  }

  get gener(): ParticleGener | undefined {
    return this._gener;
  }
  set gener(gener: ParticleGener | undefined) {
    if (gener === this._gener) return;
    this._gener = gener;
    const own = this as unknown as Values;
    // Start values are noted for the keys of both phases, so end() can undo what the tweens
    // changed.
    for (const key of Object.keys({ ...gener?.liveChangeArgs, ...gener?.dieChangeArgs })) this.reset[key] = own[key]!;
  }

  get res(): Sprite | undefined {
    return this._res;
  }
  set res(res: Sprite | undefined) {
    this._res?.removeSelf();
    this._res = res;
    if (res) this.addChild(res);
  }

  emitNow(): void {
    this.born = clock.now;
    this.last = clock.now;
    Particle.running.add(this);
    this._gener?.emitMethod?.(this);
    this.turnInto(this._gener?.liveChangeArgs, this.liveDura);
  }

  private update(now: number): void {
    const { gener, v } = this;
    const age = now - this.born;
    const ms = now - this.last;
    this.last = now;
    // A dying particle stands still unless its generator has dieMoving.
    if (!this.dying || gener?.dieMoving) {
      const pull = gener?.acceleration ?? { x: 0, y: 0 };
      const c = { x: pull.x + this.a.x, y: pull.y + this.a.y };
      // With v.x 0.1, c.x 0.001 and 20 ms it moves 2.2 px, and v.x becomes 0.12.
      this.x += (v.x + 0.5 * c.x * ms) * ms;
      this.y += (v.y + 0.5 * c.y * ms) * ms;
      this.v = { x: v.x + c.x * ms, y: v.y + c.y * ms };
    }
    if (!this.dying && age >= this.liveDura) this.die();
    // After a long gap both conditions can hold in one update, so die() runs first and end() right
    // after it.
    if (age >= this.liveDura + this.dieDura) this.end();
  }

  private die(): void {
    this.dying = true;
    this._gener?.dieMethod?.(this);
    this.turnInto(this._gener?.dieChangeArgs, this.dieDura);
  }

  private end(): void {
    this.dying = false;
    // The tween has to stop before the reset, or it could overwrite the restored values.
    this.change?.stop();
    Particle.running.delete(this);
    // whoever destroys a node takes along what flies from it
    if (!this.destroyed) Particle.idle.push(this);
    Object.assign(this, this.reset);
    this.removeSelf();
  }

  private turnInto(values: Values | undefined, ms: number): void {
    this.change?.stop();
    this.change = values && tween(this as unknown as Values, values, ms);
  }
}
