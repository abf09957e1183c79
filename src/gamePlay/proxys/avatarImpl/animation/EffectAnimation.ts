import { FrameAnimation, type LoadedAtlas } from '#engine';
import { LoaderTask } from '#game/resource/loader/LoaderTask';
import { EffectConfigTpl } from '#game/resource/pattern/EffectConfigTpl';
import { settingsOf } from '../settingsOf.ts';

const DIRECTIONS = 8;
/** Where the middle of a frame is that the table says nothing about. */
const MIDDLE = 256;

/**
 * An effect that was painted frame by frame, an atlas for each of its motions and directions.
 *
 * Event: "effectComplete", when it has been played once; then it is gone.
 */
export class EffectAnimation extends FrameAnimation {
  /** How long one cycle shall take, in ms; 0 as long as drawn. */
  cycleTime = 0;
  private effId = '';
  private motion = 'start';
  private _dir = 0;
  private held = '';

  constructor() {
    super();
    this.on('stopped', this, this.complete);
    this.on('destroy', this, this.release);
  }

  get dir(): number {
    return this._dir;
  }

  changeSkin(effId = this.effId, motion = this.motion): void {
    this.effId = effId;
    this.motion = motion;
    const row = settingsOf(EffectConfigTpl, effId)?.[motion];
    this.pivotX = row?.pivotX ?? MIDDLE;
    this.pivotY = row?.pivotY ?? MIDDLE;
    this.scale = row?.scale || 1;
    this.cycleTime = row?.cycleTime ?? 0;
    this.blend = row?.addBlend ? 'add' : 'normal';
    this.load();
  }

  changeDir(dir: number): void {
    if (dir < 0 || dir >= DIRECTIONS || dir === this._dir) return;
    this._dir = dir;
    this.load();
  }

  dispose(): void {
    this.destroy();
  }

  private load(): void {
    this.release();
    this.held = `${this.motion}/A${this._dir}.json`;
    LoaderTask.getTask('effect').run(this.effId, { clip: this.held, owner: this, done: this.came });
  }

  private came(atlas: unknown, { resClip }: { resClip?: number | string }): void {
    if (resClip !== this.held) return;
    if (atlas) this.frames = [...(atlas as LoadedAtlas).frames.values()];
    // nobody would ever see the end of it
    else if (!this.loop) this.complete();
  }

  private release(): void {
    if (this.held) LoaderTask.getTask('effect').clearRefOnce(this, this.effId, this.held);
    this.held = '';
  }

  private complete(): void {
    this.emit('effectComplete');
    this.dispose();
  }
}
