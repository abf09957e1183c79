import { clock, type Image, type Point, readPixels, type Sprite } from '#engine';
import { Particle } from './Particle.ts';
import { ParticleEmitType } from './ParticleEmitType.ts';

/** A number between the two, as chance has it. */
type Range = [low: number, high: number];

/** So often it looks for a spot on its picture that isn't empty. */
const TRIES = 100;

const between = ([low, high]: Range) => low + Math.random() * (high - low);
const wholeBetween = ([low, high]: Range) => Math.floor(Math.random() * (high - low + 1)) + low;
const along = (angle: number, length: number): Point => {
  const radians = (angle * Math.PI) / 180;
  return { x: length * Math.cos(radians), y: length * Math.sin(radians) };
};

/**
 * Lets small things fly from a node, a burst at a time. Angles are in degrees, 90 is down.
 *
 *     const petals = new ParticleGener(tree, 40, -120);
 *     petals.resGenMethod = () => new Image('map/petal.png');
 *     petals.start();
 */
export class ParticleGener {
  private static readonly running = new Set<ParticleGener>();

  readonly attachObj: Sprite;
  attachX: number;
  attachY: number;
  /** Carries the particles instead of the node that they come from. */
  emitObj?: Sprite;
  emitType: ParticleEmitType = ParticleEmitType.POINT;
  emitRect = { x: 0, y: 0, width: 50, height: 50 };
  emitNum = 20;
  readonly emitInterv: Range = [500, 1000];
  liveDura: Range = [1000, 5000];
  dieDura: Range = [500, 1000];
  emitSpeed: Range = [0.01, 0.05];
  emitAngle: Range = [0, 360];
  /** Wind: how strong it is, and where it blows. */
  a: Point = { x: 0, y: 0 };
  g = 0.001;
  /** Whether the dying still fly. */
  dieMoving = false;
  /** What particles change into while they live, and while they die: `{ alpha: 0 }`. */
  liveChangeArgs?: Record<string, number>;
  dieChangeArgs?: Record<string, number>;
  /** What a particle looks like; it keeps that when it is used again. */
  resGenMethod?: (particle: Particle) => Sprite;
  emitMethod?: (particle: Particle) => void;
  dieMethod?: (particle: Particle) => void;

  private _emitArea?: Image;
  private pixels: Uint8ClampedArray | null = null;
  private next = 0;
  private readonly pull: Point = { x: 0, y: 0 };
  /** Where the last particle began. */
  private place: Point = { x: 0, y: 0 };

  constructor(attachObj: Sprite, attachX = 0, attachY = 0, emitObj?: Sprite) {
    this.attachObj = attachObj;
    this.attachX = attachX;
    this.attachY = attachY;
    this.emitObj = emitObj;
  }

  static updateInstances(now: number): void {
    for (const gener of ParticleGener.running) if (now >= gener.next) gener.burst(now);
  }

  get emitArea(): Image | undefined {
    return this._emitArea;
  }
  set emitArea(area: Image | undefined) {
    this._emitArea = area;
    this.pixels = area?.texture ? readPixels(area) : null;
  }

  /** What pulls at its particles: the same point for all of them, so that they feel it when the wind turns. */
  get acceleration(): Point {
    const { x, y } = along(this.a.y, this.a.x);
    return Object.assign(this.pull, { x, y: y + this.g });
  }

  start(): void {
    clock.cancel(this, this.start);
    if (ParticleGener.running.has(this)) return;
    ParticleGener.running.add(this);
    this.burst(clock.now);
  }

  /** What flies already flies on. */
  stop(): void {
    ParticleGener.running.delete(this);
  }

  suspend(ms: number): void {
    this.stop();
    clock.once(ms, this, this.start);
  }

  private burst(now: number): void {
    this.next = now + between(this.emitInterv);
    const { resGenMethod } = this;
    if (!resGenMethod) return;
    for (let i = 0; i < this.emitNum; i++) {
      const particle = Particle.genInstance();
      particle.gener = this;
      this.place = this.findPlace() ?? this.place;
      particle.pos(this.place.x, this.place.y);
      particle.v = along(between(this.emitAngle), between(this.emitSpeed));
      particle.a = this.acceleration;
      particle.liveDura = wholeBetween(this.liveDura);
      particle.dieDura = wholeBetween(this.dieDura);
      (this.emitObj ?? this.attachObj).addChild(particle);
      particle.res ??= resGenMethod(particle);
      particle.emitNow();
    }
  }

  private findPlace(): Point | undefined {
    const { attachObj, attachX, attachY, emitObj = attachObj, emitRect, _emitArea: area } = this;
    switch (this.emitType) {
      case ParticleEmitType.POINT:
        return attachObj.toNode({ x: attachX, y: attachY }, emitObj);
      case ParticleEmitType.CUSTOM:
        return attachObj.toNode(spotIn(emitRect), emitObj);
      case ParticleEmitType.CUSTOM_VISIBLE:
        return area?.width && area.height ? area.toNode(this.visibleSpot(area), emitObj) : undefined;
    }
  }

  private visibleSpot({ width, height }: Image): Point {
    const { pixels } = this;
    let spot = spotIn({ x: 0, y: 0, width, height });
    for (let i = 0; pixels && i < TRIES; i++) {
      if (spot.x < width && spot.y < height && pixels[(spot.x + spot.y * width) * 4]) break;
      spot = spotIn({ x: 0, y: 0, width, height });
    }
    return spot;
  }
}

function spotIn({ x, y, width, height }: { x: number; y: number; width: number; height: number }): Point {
  return { x: wholeBetween([0, width]) + x, y: wholeBetween([0, height]) + y };
}
