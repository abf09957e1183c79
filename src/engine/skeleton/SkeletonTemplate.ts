import { Rectangle, Texture, type TextureSource } from 'pixi.js';
import { Emitter } from '../base/Emitter.ts';
import { report } from '../base/report.ts';
import { stage } from '../display/Stage.ts';
import { AGAIN, loader } from '../load/Loader.ts';
import { clock } from '../time/clocks.ts';
import type { Motion, SkeletonData } from './format.ts';
import { Poses } from './poses.ts';

/** How a figure stands when it plays nothing. */
export const REST: Motion = { names: [], time: 0, tracks: [], changes: [] };

/**
 * A figure or an effect, unpacked once and shared by all who show it. Its textures can be dropped while nobody shows it;
 * they come back by themselves when somebody does.
 *
 *     loader.load('avatar/1052/1052.sk', { kind: 'skeleton', done: (template) => { skeleton.template = template; } });
 *
 * Event: "textures", when they came or went.
 */
export class SkeletonTemplate extends Emitter {
  /** @internal */
  readonly data: SkeletonData;
  /** @internal The pictures by their number, as long as the textures are there. */
  textures: readonly Texture[] | null = null;

  private readonly page: string;
  private readonly motions = new Map<string, Motion>();
  private readonly poses = new Map<Motion, Poses>();
  private readonly missed = new Set<string>();
  private loading = false;

  /** `page` is the address of the picture that holds all parts. */
  constructor(data: SkeletonData, page: string, source: TextureSource) {
    super();
    this.data = data;
    this.page = page;
    for (const motion of data.motions) for (const name of motion.names) this.motions.set(name, motion);
    this.cut(source);
  }

  /** The names of all motions. */
  get motionNames(): string[] {
    return [...this.motions.keys()];
  }

  /** How long a motion takes by nature, in ms; 0 when there is none of this name. */
  duration(motion: string): number {
    return this.motions.get(motion)?.time ?? 0;
  }

  /** Gives back the memory of its textures, and of what playing it has left behind. */
  dropTextures(): void {
    this.poses.clear();
    if (this.loading) loader.cancel(this.page, this);
    this.loading = false;
    if (!this.textures) return;
    this.textures[0]?.source.destroy();
    this.textures = null;
    this.emit('textures');
  }

  /** Brings dropped textures back. Whoever shows the template asks for it. */
  wantTextures(): void {
    if (this.textures || this.loading) return;
    this.loading = true;
    loader.load(this.page, { kind: 'image', cache: false, owner: this, done: this.arrived });
  }

  /** Does now what would make the frame in which it is first seen a long one: for a loading screen. */
  prepare(): void {
    const page = this.textures?.[0];
    if (!page) this.wantTextures();
    else stage.upload?.(page.source);
  }

  /** @internal A missing one is worth one report, however many figures and battles ask for it. */
  motion(name: string): Motion | undefined {
    const motion = this.motions.get(name);
    if (!motion && !this.missed.has(name)) {
      this.missed.add(name);
      const id = this.page.replace(/.*\/|\.\w+$/g, '');
      report(new Error(`动作不存在-》${id}---${name}`), `playing ${this.page}`);
    }
    return motion;
  }

  /** @internal */
  posesOf(motion: Motion): Poses {
    let poses = this.poses.get(motion);
    if (!poses) {
      poses = new Poses(this.data, motion);
      this.poses.set(motion, poses);
    }
    return poses;
  }

  private arrived(page: Texture | null): void {
    this.loading = false;
    // whoever still shows it asks again when he hears that
    if (!page) {
      clock.once(AGAIN, this, this.emit, 'textures');
      return;
    }
    this.cut(page.source);
    this.emit('textures');
  }

  private cut(source: TextureSource): void {
    this.textures = this.data.pictures.map(
      ({ x, y, width, height }) => new Texture({ source, frame: new Rectangle(x, y, width, height) }),
    );
  }
}
